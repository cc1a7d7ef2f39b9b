#pragma once
#include "platform/events/Slot.h"

#include <map>
#include <optional>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QVariant>

// One SQLite file, opened at its first use and made when it is missing. Statements run one at a time, in their order.
// Values go by the names of their parameters, such as ":id". What fails is named in the log.
class SqlFile {
public:
    using Rows = QList<QVariantMap>; // by column name

    explicit SqlFile(const QString &path);
    ~SqlFile();
    SqlFile(const SqlFile &) = delete;

    // Writes a moment later, in one step with all that is queued until then.
    void queue(const QString &statement, const QVariantMap &values = {});
    // Runs now, after all that is queued. Nothing when it fails.
    std::optional<Rows> run(const QString &statement, const QVariantMap &values = {});

    // Deletes the file, and forgets what is queued. The next statement begins a new one.
    void remove();

private:
    bool open();
    void runQueued();
    std::optional<Rows> execute(const QString &statement, const QVariantMap &values);

    QSqlDatabase _database;
    std::map<QString, QSqlQuery> _prepared;
    std::vector<std::pair<QString, QVariantMap>> _queued;
    SlotPtr _writing;
};
