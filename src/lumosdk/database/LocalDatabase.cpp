/*
 * Keeps rows in an SQLite file in step with the records of the store. News of a record only puts
 * its pointer on a waiting list; a timer later writes the list in parts, and each row takes the
 * values that the record has by then. Tables and columns are made when a class is first written.
 * Reads, deletions and free statements write all that waits first, so they see the current state,
 * and the file is checked before its first use.
 */
#include "lumosdk/database/LocalDatabase.h"

#include "lumosdk/constants/LumoSdkStorageConstants.h"
#include "lumosdk/core/LumoLogger.h"
#include "lumosdk/datastore/Store.h"
#include "platform/data/Json.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

namespace {

// Lists, references and free data are all encoded as text. A BOOLEAN column is numeric to SQLite,
// so true is stored as 1.
QString typeOf(RecordField::Kind kind) {
    return kind == RecordField::Flag ? "BOOLEAN" : kind == RecordField::Number ? "REAL" : "TEXT";
}

// Goes up through the bases, so what a base leaves out has no column for its subclasses either.
QStringList fieldsWithoutColumn(const RecordClass &recordClass) {
    return recordClass.base ? recordClass.doNotParse + fieldsWithoutColumn(*recordClass.base) : recordClass.doNotParse;
}

// Its tag tells what it holds.
QString encodeList(const QString &tag, const QStringList &values) {
    // The texts a and b give basic^["a","b"], and no texts give empty^[].
    return (values.isEmpty() ? "empty" : tag) + '^' + jsonText(QJsonArray::fromStringList(values));
}

// A text stays as it is, unless it would be read as another value.
QVariant encodeFreeData(const QJsonValue &data) {
    if (data.isNull() || data.isUndefined())
        return {};
    // The text hello is stored bare. The text {} would parse as an object, so it is stored as
    // JSON, with quotes around it.
    const bool isItself = data.isString() && !parseJson(data.toString());
    return isItself ? data.toString() : jsonText(data);
}

} // namespace

LocalDatabase &LocalDatabase::instance() {
    return World::current().get<LocalDatabase>();
}

LocalDatabase::LocalDatabase()
    : _records(Store::instance())
    , _file(StorageManager::instance().resolvePath(LumoSdkStorageConstants::DB_KEY)) {}

LocalDatabase::~LocalDatabase() {
    // What still waits for the timer is written now, while the file is there. The waiting pointers
    // are read here, so the store's records must still exist.
    writeAll();
}

void LocalDatabase::start() {
    _records.written.add([this](LumoModel *record) { insertModel(*record); });
    _records.erased.add([this](LumoModel *record) {
        // The pointer must leave the list before the record is gone; all its entries go, as it may
        // wait more than once. The deletion then writes the rest first, so a row that a waiting
        // holder still causes is deleted as well.
        std::erase(_waiting, record);
        removeEntriesOfTableWithValue(tableNameForObj(*record), "id", record->id());
    });
}

void LocalDatabase::purgeDatabase() {
    _waiting.clear();
    // The prepared statements go too, as their tables vanish with the file and must be made again.
    // A timer that is already running may stay: it finds nothing waiting and ends the writing.
    _tables.clear();
    _columnsByTable.reset();
    _file.remove();
    StorageManager::instance().removeFile(
        StorageManager::instance().resolvePath(LumoSdkStorageConstants::DB_VERSION_KEY));
}

std::map<QString, QStringList> &LocalDatabase::columnsByTable() {
    if (_columnsByTable)
        return *_columnsByTable;
    auto &storage = StorageManager::instance();
    // A file of another version is dropped, not converted.
    if (storage.loadText(LumoSdkStorageConstants::DB_VERSION_KEY) != LumoSdkStorageConstants::DB_VERSION) {
        _file.remove();
        storage.storeText(LumoSdkStorageConstants::DB_VERSION_KEY, LumoSdkStorageConstants::DB_VERSION);
    }
    if (const auto check = _file.run("PRAGMA quick_check(1)"); !check || check->front().first() != "ok")
        _file.remove(); // damaged, so it is made anew
    // Set before the query below, so even if that fails there is a map, just without tables.
    _columnsByTable.emplace();
    _file.run("PRAGMA synchronous = OFF"); // a copy that a power cut breaks is made anew
    const auto columns = _file.run("SELECT tables.name AS ofTable, columns.name FROM main.sqlite_master AS tables, "
                                   "pragma_table_info(tables.name) AS columns WHERE tables.type = 'table'");
    for (const QVariantMap &column : columns.value_or(SqlFile::Rows()))
        (*_columnsByTable)[column["ofTable"].toString()] << column["name"].toString();
    return *_columnsByTable;
}

QString LocalDatabase::tableNameForObj(const LumoModel &record) {
    const RecordClass *type = &record.recordClass();
    // The nearest override on the way up wins, so subclasses can share the table of their base.
    // Without any, the record's own class counts: a name ending in ::LumoChat gives
    // table_LumoChat.
    while (type->base && type->tableOverride.isEmpty())
        type = type->base;
    return type->tableOverride.isEmpty() ? "table_" + record.recordClass().name.section("::", -1) : type->tableOverride;
}

const LocalDatabase::Table &LocalDatabase::tableFor(const LumoModel &record) {
    const auto known = _tables.find(&record.recordClass());
    // Kept by class and not by table name, since classes that share a table have different fields.
    // A std::map leaves its entries in place when others are added; writeRow relies on this, as it
    // holds the reference while held records may prepare further tables.
    return known == _tables.end() ? _tables[&record.recordClass()] = prepareTable(record) : known->second;
}

LocalDatabase::Table LocalDatabase::prepareTable(const LumoModel &record) {
    const RecordClass &type = record.recordClass();
    const QStringList leftOut = fieldsWithoutColumn(type);
    Table table{.name = tableNameForObj(record)};
    // A reference into the map, so what is added below is remembered for the next class that
    // shares the table. An empty list means that there is no such table yet.
    QStringList &existing = columnsByTable()[table.name];
    if (existing.isEmpty()) {
        _file.queue("CREATE TABLE main." + table.name + " (id TEXT PRIMARY KEY, fullTypeName TEXT)");
        existing = {"id", "fullTypeName"};
    }
    QStringList names{"id", "fullTypeName"};
    for (const RecordField *field : type.allFields()) {
        if (leftOut.contains(field->name))
            continue;
        if (!existing.contains(field->name)) {
            _file.queue("ALTER TABLE main." + table.name + " ADD " + field->name + ' ' + typeOf(field->kind));
            existing << field->name;
        }
        names << field->name;
        // The same name with a colon must stand in the statement below, or the value would have no
        // place to go.
        table.parameters.emplace_back(':' + field->name, field);
    }
    // With one field named title, this ends in (id, fullTypeName, title) VALUES (:id,
    // :fullTypeName, :title). A row of the same id is replaced as a whole, so columns that are not
    // named here become NULL.
    table.insertion =
        "INSERT OR REPLACE INTO main." + table.name + " (" + names.join(", ") + ") VALUES (:" + names.join(", :") + ')';
    return table;
}

void LocalDatabase::insertModel(const LumoModel &record) {
    _waiting.push_back(&record);
    constexpr double UNTIL_SHOWN = 1000; // thousands of contacts may arrive at once
    // Only the first record starts the timer; later ones join the list that it will write.
    if (!std::exchange(_isWriting, true))
        writeAfter(UNTIL_SHOWN);
}

void LocalDatabase::writeAfter(double milliseconds) {
    World::current().clock.after(milliseconds, [this] {
        // Writing in parts lets other work run in between: 450 waiting records go as 200, 200 and
        // 50.
        constexpr size_t PART = 200; // some milliseconds
        write(std::min(PART, _waiting.size()));
        _isWriting = !_waiting.empty();
        if (_isWriting)
            writeAfter(0);
    });
}

void LocalDatabase::write(size_t count) {
    Records written;
    // Nothing in the loop may add to the waiting list, as that could make these iterators invalid.
    const auto end = _waiting.begin() + std::ptrdiff_t(count);
    for (auto record = _waiting.begin(); record != end; ++record)
        writeRow(**record, written);
    _waiting.erase(_waiting.begin(), end);
}

void LocalDatabase::writeRow(const LumoModel &record, Records &written) {
    const QString &type = record.recordClass().name;
    // Marked before the fields are encoded. If A and B hold each other, encoding B comes back to A
    // and stops here.
    if (!written.insert(&record).second)
        return;
    if (record.id().isEmpty())
        return LUMO_LOG.error("attempting to write model with no id ", type);
    const Table &table = tableFor(record);
    QVariantMap values{{":id", record.id()}, {":fullTypeName", type}};
    for (const auto &[parameter, field] : table.parameters)
        values[parameter] = encode(field->read(record), field->kind, written);
    _file.queue(table.insertion, values);
}

QVariant LocalDatabase::encode(const QVariant &value, RecordField::Kind kind, Records &written) {
    switch (kind) {
    case RecordField::FreeData:
        return encodeFreeData(value.toJsonValue());
    case RecordField::Texts:
        return encodeList("basic", value.toStringList());
    case RecordField::Record:
        return reference(value.value<LumoModel *>(), written);
    case RecordField::Records: {
        QStringList references;
        for (const LumoModel *held : value.value<LumoModels>())
            references << reference(held, written);
        return encodeList("model", references);
    }
    default:
        return value;
    }
}

QString LocalDatabase::reference(const LumoModel *held, Records &written) {
    if (!held)
        return {};
    // The row must exist, because reading treats a reference without one as a failure.
    if (held->state() == LumoModel::STATE_CHANGED || held->id().isEmpty())
        writeRow(*held, written); // nobody else has done so
    // Looks like table_LumoChat|c1. A record without an id can't be found again, so it gives an
    // empty text.
    return held->id().isEmpty() ? QString() : tableNameForObj(*held) + '|' + held->id();
}

QStringList LocalDatabase::tableNames() {
    // Writing comes first, as it may create tables.
    writeAll();
    QStringList names;
    for (const auto &[name, columns] : columnsByTable())
        names << name;
    return names;
}

LocalDatabase::Answer LocalDatabase::select(const QString &table, const QString &column, const QStringList &values,
                                            const RowOrder &order) {
    // This also writes all that waits, so the rows below are current. An unknown table gives no
    // rows, not a failed answer.
    if (!tableNames().contains(table))
        return SqlFile::Rows();
    QString sql = "SELECT * FROM main." + table;
    QVariantMap params;
    // Two values become :val0 and :val1. The map sorts its keys as texts, but each name carries
    // its own value, so their order in the list doesn't matter.
    for (const QString &value : values)
        params[":val" + QString::number(params.size())] = value;
    // With a column but no values the list is empty, which SQLite accepts and which matches no
    // row.
    if (!column.isEmpty())
        sql += " WHERE " + column + " IN (" + params.keys().join(", ") + ')';
    if (!order.column.isEmpty())
        sql += " ORDER BY " + order.column + (order.descending ? " DESC" : "");
    if (order.limit > 0)
        sql += " LIMIT " + QString::number(order.limit);
    return _file.run(sql, params);
}

LocalDatabase::Answer LocalDatabase::executeStatement(const QString &sql, const QVariantMap &params) {
    writeAll();
    // Called for its checks alone: with nothing waiting, writeAll doesn't touch the file, and the
    // statement could run before version and soundness are looked at.
    columnsByTable();
    return _file.run(sql, params);
}

void LocalDatabase::removeEntriesOfTableWithValue(const QString &table, const QString &column, const QString &value) {
    if (tableNames().contains(table))
        executeStatementInQueue("DELETE FROM main." + table + " WHERE " + column + " = :val", {{":val", value}});
}

void LocalDatabase::executeStatementInQueue(const QString &sql, const QVariantMap &params) {
    writeAll();
    columnsByTable();
    _file.queue(sql, params);
}
