/*
 * Runs SQL statements on one SQLite connection, with a queue for writes that can wait. `queue`
 * collects statements and schedules a single `runQueued`, which executes them in one transaction;
 * `run` empties that queue first, so it sees their results. Both go through `execute`, which opens
 * the database when needed and keeps prepared queries under their statement text.
 */
#include "platform/files/SqlFile.h"

#include "platform/Log.h"
#include "platform/World.h"

#include <QFile>
#include <QSqlError>
#include <QSqlRecord>

namespace {

void logFailure(const QSqlError &error) {
    Log().error(error.driverText() + " - " + error.databaseText());
}

} // namespace

SqlFile::SqlFile(const QString &path)
    : _database(QSqlDatabase::addDatabase("QSQLITE", path)) {
    _database.setDatabaseName(path);
}

SqlFile::~SqlFile() {
    runQueued();
    // Queries and the handle hold on to the connection, so they go before `removeDatabase`, which
    // needs it unused.
    _prepared.clear();
    const QString connection = _database.connectionName();
    _database = {};
    QSqlDatabase::removeDatabase(connection);
}

void SqlFile::queue(const QString &statement, const QVariantMap &values) {
    _queued.emplace_back(statement, values);
    if (!_writing)
        _writing = World::current().clock.after(0, [this] { runQueued(); });
}

std::optional<SqlFile::Rows> SqlFile::run(const QString &statement, const QVariantMap &values) {
    runQueued();
    return execute(statement, values);
}

void SqlFile::remove() {
    // A write already due stays scheduled: it finds the queue empty, or writes what was queued
    // since.
    _queued.clear();
    _prepared.clear();
    _database.close();
    QFile::remove(_database.databaseName());
}

bool SqlFile::open() {
    if (_database.isOpen() || _database.isOpenError())
        return _database.isOpen();
    if (!_database.open())
        logFailure(_database.lastError());
    QFile::setPermissions(_database.databaseName(), QFile::ReadOwner | QFile::WriteOwner);
    return _database.isOpen();
}

void SqlFile::runQueued() {
    if (const auto writing = std::exchange(_writing, nullptr))
        writing->remove();
    if (_queued.empty() || !open())
        return _queued.clear();
    _database.transaction();
    // A failing statement is logged, and the others are still committed.
    for (const auto &[statement, values] : std::exchange(_queued, {}))
        execute(statement, values);
    if (!_database.commit())
        logFailure(_database.lastError());
}

std::optional<SqlFile::Rows> SqlFile::execute(const QString &statement, const QVariantMap &values) {
    if (!open())
        return std::nullopt;
    const auto [known, isNew] = _prepared.try_emplace(statement, _database);
    QSqlQuery &query = known->second;
    bool succeeds = !isNew || query.prepare(statement);
    // Without this, a parameter missing from `values` would keep its former value: after a run
    // with ":id" and ":name", one with only ":id" gets a null name.
    for (qsizetype place = query.boundValues().size(); place-- > 0;)
        query.bindValue(int(place), {}); // those of the last time
    for (auto value = values.begin(); value != values.end(); ++value)
        query.bindValue(value.key(), *value);
    succeeds = succeeds && query.exec();
    if (!succeeds) {
        // Before the erase, which destroys `query`; the next call prepares the statement anew.
        logFailure(query.lastError());
        _prepared.erase(known);
        return std::nullopt;
    }
    Rows rows;
    while (query.next()) {
        const QSqlRecord record = query.record();
        QVariantMap &row = rows.emplace_back();
        for (int column = 0; column < record.count(); ++column)
            row[record.fieldName(column)] = record.value(column);
    }
    query.finish();
    return rows;
}
