/*
 * Rebuilds records from database rows, following their references. Each row becomes a record that
 * is made known first and filled afterwards; a reference met while filling leads to its own row
 * and so back into the same steps, until all is resolved. A reference that can't be resolved makes
 * the record fail, and with it those that were waiting for it. Loading everything is all or
 * nothing: one failure empties both store and database.
 */
#include "lumosdk/database/ModelDatabaseService.h"

#include "lumosdk/core/LumoLogger.h"
#include "lumosdk/core/ReflectUtils.h"
#include "lumosdk/database/LocalDatabase.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/data/Json.h"

static QString nameOf(const LumoModel &model, const RecordField &field) {
    return '\'' + field.name + "' of '" + LocalDatabase::tableNameForObj(model) + "' (" + model.id() + ')';
}

bool ModelDatabaseService::loadModelsFromDatabase(const QStringList &exceptTables) {
    auto &database = LocalDatabase::instance();
    ModelDatabaseService service;
    bool isWhole = true, isEmpty = true;
    for (const QString &table : database.tableNames()) {
        // Only the pass over the whole table is left out. Its records are still made when a record
        // of another table refers to them.
        if (exceptTables.contains(table))
            continue;
        const auto rows = database.getEntriesOfTable(table);
        isWhole &= rows.has_value();
        for (const QVariantMap &row : rows.value_or(SqlFile::Rows())) {
            // A row whose record was already made through a reference just gives that record back.
            isWhole &= service.modelOf(row) != nullptr;
            isEmpty = false;
        }
    }
    if (isWhole && !isEmpty)
        return true;
    // Reached for an empty database too. Records that did load are dropped with the rest, so the
    // caller never starts from a half-filled store.
    Store::instance().purgeStore();
    LumoSignalQueue::instance().purgeSignalDispatchQueue();
    database.purgeDatabase();
    return false;
}

LumoModel *ModelDatabaseService::modelOf(const QVariantMap &row) {
    const QString type = row["fullTypeName"].toString(), id = row["id"].toString();
    const RecordClass *recordClass = ReflectUtils::getClassFromString(type);
    auto &store = Store::instance();
    // A record that the store has already wins over the row, whose values are then ignored.
    LumoModel *model = recordClass ? store.getModel(*recordClass, id) : nullptr;
    if (model)
        return model;
    if (recordClass)
        model = ReflectUtils::create(*recordClass, id);
    if (!model) {
        LUMO_LOG.error("could not find model type " + type);
        return nullptr;
    }
    store.updateModel(*model, Store::Write::No); // known from now on, so records may refer to each other in circles
    // Must have the same form as the references that LocalDatabase writes, or resolve won't find
    // the record while it is being filled.
    const QString reference = LocalDatabase::tableNameForObj(*model) + '|' + id;
    _known[reference] = model;
    bool isWhole = true;
    // A column that is NULL or not in the row leaves the field as the new record has it.
    for (const RecordField *field : recordClass->allFields())
        if (const QVariant column = row.value(field->name); !column.isNull())
            isWhole &= fill(*model, *field, column);
    if (!isWhole) {
        // Taken back from both places, or later references would get the incomplete record.
        _known.remove(reference);
        model->remove();
        return nullptr;
    }
    store.updateModel(*model, Store::Write::No);
    return model;
}

bool ModelDatabaseService::fill(LumoModel &model, const RecordField &field, const QVariant &column) {
    const QString text = column.toString();
    switch (field.kind) {
    case RecordField::Flag:
        field.write(model, text == "1");
        return true;
    case RecordField::FreeData:
        // The reverse of how free data is encoded: what doesn't parse as JSON was stored as a bare
        // text.
        field.write(model, parseJson(text).value_or(text));
        return true;
    case RecordField::Record:
        return fillRecords(model, field, {text});
    case RecordField::Texts:
    case RecordField::Records:
        return fillList(model, field, text);
    default:
        field.write(model, column);
        return true;
    }
}

bool ModelDatabaseService::fillList(LumoModel &model, const RecordField &field, const QString &column) {
    // Drops the tag before the first ^ and keeps any later ones, so basic^["a^b"] gives ["a^b"].
    // The tag is not looked at; the kind of the field decides what the texts mean.
    const auto list = parseJson(column.section('^', 1));
    if (!list || !list->isArray()) {
        LUMO_LOG.error("vector " + nameOf(model, field) + " is corrupted!");
        // An unreadable list costs only this field, which keeps its value; the record still counts
        // as whole.
        return true;
    }
    const QStringList values = list->toVariant().toStringList();
    if (field.kind == RecordField::Records)
        return fillRecords(model, field, values);
    field.write(model, values);
    return true;
}

bool ModelDatabaseService::fillRecords(LumoModel &model, const RecordField &field, const QStringList &references) {
    LumoModels records;
    for (const QString &reference : references) {
        LumoModel *record = resolve(reference);
        // The field is not written at all then, not even with the records found before.
        if (!record)
            return false;
        // A record of the wrong class is left out and logged, without failing. It must not reach
        // write, which expects the held class.
        if (record->recordClass().isA(*field.held))
            records.push_back(record);
        else
            LUMO_LOG.error("property " + nameOf(model, field) + " cannot be assigned!");
    }
    if (field.kind == RecordField::Records)
        field.write(model, QVariant::fromValue(records));
    else if (!records.empty())
        field.write(model, QVariant::fromValue(records.front()));
    return true;
}

LumoModel *ModelDatabaseService::resolve(const QString &reference) {
    // Also finds records that are still being filled, which is what ends circles.
    if (LumoModel *known = _known.value(reference))
        return known;
    // Only the first | separates, so an id may contain more: t|a|b is the id a|b in table t.
    const QString table = reference.section('|', 0, 0), id = reference.section('|', 1);
    const auto rows = LocalDatabase::instance().getEntriesWithValue(table, "id", id);
    if (rows && !rows->isEmpty())
        return modelOf(rows->first());
    LUMO_LOG.warn("model " + table + '(' + id + ") is not found!");
    return nullptr;
}
