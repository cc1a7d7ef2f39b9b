/*
 * Keeps the register of known records: a Kind for a class, with a hash to look up an id and a list
 * for the order of arrival. updateModel registers a record or tells of its changes through the
 * signal queue, while removeModel dispatches at once. Both rely on `_isRegistered`, which has to
 * agree with the hash and the list. Leaving the register frees nothing, as `_owned` still holds
 * the record. payloadsOf stands apart and unpacks the collections in answers.
 */
#include "lumosdk/datastore/Store.h"

#include "lumosdk/core/LumoLogger.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

Store &Store::instance() {
    return World::current().get<Store>();
}

LumoModel *Store::getModel(const RecordClass &recordClass, const QString &id) const {
    const auto kind = _kinds.find(&recordClass);
    return kind == _kinds.end() ? nullptr : kind->second.byId.value(id);
}

void Store::updateModel(LumoModel &model, Write write) {
    // Cleared before the state is looked at, so that a record which an answer names without
    // changing it also survives takeOut.
    model._isGarbage = false;
    if (model._state != LumoModel::STATE_CHANGED && model._state != LumoModel::STATE_SUBCHANGE)
        return;
    auto &queue = LumoSignalQueue::instance();
    Kind &kind = _kinds[&model.recordClass()];
    // A record that takes the place of another one under its id counts as known, so listeners hear
    // `updated` and not `added`.
    const bool isKnown = model._isRegistered || registerModel(model, kind);
    if (!isKnown) {
        queue.queueSignalWithValue(kind.signals.added, &model);
    } else {
        queue.queueSignalWithValue(kind.signals.updated, &model);
        queue.queueSignalWithValue(model.updated, &model);
        if (write == Write::Yes && model._state == LumoModel::STATE_CHANGED)
            written.dispatch(&model);
        model._state = write == Write::Yes ? LumoModel::STATE_WRITTEN : LumoModel::STATE_IDLE;
    }
    queue.queueSignalWithValue(kind.signals.changed, &model);
}

bool Store::registerModel(LumoModel &model, Kind &kind) {
    model._isRegistered = true;
    LumoModel *former = std::exchange(kind.byId[model._id], &model);
    if (!former) {
        kind.inOrder.push_back(&model);
        return false;
    }
    former->_isRegistered = false;
    std::ranges::replace(kind.inOrder, former, &model);
    return true;
}

void Store::removeModel(LumoModel &model) {
    // The flag falls before the signals go out, so a listener that removes the record again ends
    // here.
    if (!std::exchange(model._isRegistered, false))
        return;
    Kind &kind = _kinds[&model.recordClass()];
    kind.byId.remove(model._id);
    std::erase(kind.inOrder, &model);
    model.removed.dispatch(&model);
    kind.signals.removed.dispatch(&model);
    kind.signals.changed.dispatch(&model);
    erased.dispatch(&model);
}

void Store::purgeStore() {
    for (auto &[recordClass, kind] : _kinds) {
        kind.byId.clear();
        // With the flag left set, a later updateModel would take the record for known and not put
        // it back into the hash.
        for (LumoModel *model : std::exchange(kind.inOrder, {}))
            model->_isRegistered = false;
    }
}

void Store::changeID(const QString &newId, LumoModel &model) {
    if (!model._isRegistered)
        return;
    auto &records = _kinds[&model.recordClass()].byId;
    // `_id` must still be the old id here, so this has to run before the record takes the new one.
    records.remove(model._id);
    records[newId] = &model;
}

void Store::logStore() const {
    QStringList lines;
    for (const auto &[recordClass, kind] : _kinds) {
        lines << recordClass->name + " : [";
        for (const LumoModel *model : kind.inOrder)
            lines << "    " + model->id();
        lines << "]";
    }
    LUMO_LOG.info(lines.join('\n'));
}

std::vector<QJsonObject> payloadsOf(const QJsonValue &collection, const QString &idKey) {
    std::vector<QJsonObject> payloads;
    const QJsonArray list = collection.toArray();
    // Both conversions give an empty result for a value of another type, so at most one of the
    // loops below has entries.
    const QJsonObject byId = collection.toObject();
    for (const QJsonValue &entry : list)
        payloads.push_back(entry.toObject());
    payloads.reserve(payloads.size() + size_t(byId.size()));
    for (auto entry = byId.begin(); entry != byId.end(); ++entry) {
        QJsonObject &payload = payloads.emplace_back(entry->toObject());
        // {"7": {"name": "A"}} gives {"name": "A", "id": "7"}. An entry that is no object has
        // become an empty one and still gets its key.
        if (!payload.contains(idKey) && !payload.contains("id"))
            payload["id"] = entry.key();
    }
    return payloads;
}
