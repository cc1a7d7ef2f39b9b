#pragma once
#include "lumosdk/core/RecordClass.h"
#include "platform/files/SqlFile.h"

#include <set>

class Store;

// How rows are sorted, and how many are wanted at most; 0 is all.
struct RowOrder {
    QString column;
    bool descending = false;
    int limit = 0;
};

// A copy of the platform's records on the device: a table for each class, a row for each record, a column for each
// field. `ModelDatabaseService` makes records of the rows again.
//
// Writing waits until an answer has long been taken in and shown, and reading until all is written. Names of columns
// stand in the statements as they are, so they must never come from outside.
class LocalDatabase {
public:
    // Rows by column name; nothing when the statement has failed.
    using Answer = std::optional<SqlFile::Rows>;

    static LocalDatabase &instance();
    ~LocalDatabase();
    // From now on, writes whatever the store has news of, and deletes what leaves it.
    void start();
    // Deletes the file and all that waits. The next use begins a new one.
    void purgeDatabase();

    static QString tableNameForObj(const LumoModel &record);
    QStringList tableNames();

    // A table that does not exist has no rows.
    Answer getEntriesOfTable(const QString &table) { return select(table); }
    Answer getEntriesWithValue(const QString &table, const QString &column, const QString &value) {
        return select(table, column, {value});
    }
    Answer getEntriesWithValues(const QString &table, const QString &column, const QStringList &values) {
        return select(table, column, values);
    }
    Answer getSortedEntries(const QString &table, const RowOrder &order) { return select(table, {}, {}, order); }
    Answer getSortedEntriesWithValue(const QString &table, const QString &column, const QString &value,
                                     const RowOrder &order) {
        return select(table, column, {value}, order);
    }
    Answer getSortedEntriesWithValues(const QString &table, const QString &column, const QStringList &values,
                                      const RowOrder &order) {
        return select(table, column, values, order);
    }
    // Values go by the names of their parameters, such as ":id".
    Answer executeStatement(const QString &sql, const QVariantMap &params = {});

    void insertModel(const LumoModel &record);
    void removeEntriesOfTableWithValue(const QString &table, const QString &column, const QString &value);
    void executeStatementInQueue(const QString &sql, const QVariantMap &params = {});

private:
    friend class World;
    LocalDatabase();

    struct Table {
        QString name, insertion = {};
        std::vector<std::pair<QString, const RecordField *>> parameters = {};
    };
    using Records = std::set<const LumoModel *>;

    // Opens the file at its first use.
    std::map<QString, QStringList> &columnsByTable();
    // At its first use the table is made, or gains the columns that it lacks.
    const Table &tableFor(const LumoModel &record);
    Table prepareTable(const LumoModel &record);

    void writeAfter(double milliseconds);
    void write(size_t count);
    void writeAll() { write(_waiting.size()); }
    void writeRow(const LumoModel &record, Records &written);
    QVariant encode(const QVariant &value, RecordField::Kind kind, Records &written);
    // Empty for none. A record that the store has not written yet is written, too.
    QString reference(const LumoModel *held, Records &written);
    Answer select(const QString &table, const QString &column = {}, const QStringList &values = {},
                  const RowOrder &order = {});

    Store &_records; // asked for first, so they live longer
    SqlFile _file;
    std::optional<std::map<QString, QStringList>> _columnsByTable;
    std::map<const RecordClass *, Table> _tables;
    std::vector<const LumoModel *> _waiting;
    bool _isWriting = false;
};
