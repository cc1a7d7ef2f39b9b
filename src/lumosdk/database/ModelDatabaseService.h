#pragma once
#include <QHash>
#include <QStringList>
#include <QVariant>

class LumoModel;
struct RecordField;

// Makes records of the rows of the `LocalDatabase` again, with all that they refer to.
class ModelDatabaseService {
public:
    // Fills the store, before anything else does. False when nothing is there or a record is not whole: then the store
    // and the database are empty.
    static bool loadModelsFromDatabase(const QStringList &exceptTables = {});
    // The record that the store has already, else a new one. None when it can't be made; the log tells why.
    static LumoModel *modelFromSqlResponse(const QVariantMap &row) { return ModelDatabaseService().modelOf(row); }

private:
    LumoModel *modelOf(const QVariantMap &row);
    // Each says whether all records were found that the column refers to.
    bool fill(LumoModel &model, const RecordField &field, const QVariant &column);
    bool fillList(LumoModel &model, const RecordField &field, const QString &column);
    bool fillRecords(LumoModel &model, const RecordField &field, const QStringList &references);
    LumoModel *resolve(const QString &reference);

    QHash<QString, LumoModel *> _known; // by reference
};
