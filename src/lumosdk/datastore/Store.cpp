#include "lumosdk/datastore/Store.h"

#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

Store &Store::instance() {
    return World::current().get<Store>();
}

void Store::updateModel(LumoModel &model, Write write) {
    model._isGarbage = false;
    if (model._state != LumoModel::STATE_CHANGED && model._state != LumoModel::STATE_SUBCHANGE)
        return;
    auto &queue = LumoSignalQueue::instance();
    auto &[records, signalsOfClass] = _kinds[typeid(model)];
    LumoModel *&registered = records[model._id];
    if (!std::exchange(registered, &model)) {
        queue.queueSignalWithValue(signalsOfClass.added, &model);
    } else {
        queue.queueSignalWithValue(signalsOfClass.updated, &model);
        queue.queueSignalWithValue(model.updated, &model);
        if (write == Write::Yes && model._state == LumoModel::STATE_CHANGED)
            written.dispatch(&model);
        model._state = write == Write::Yes ? LumoModel::STATE_WRITTEN : LumoModel::STATE_IDLE;
    }
    queue.queueSignalWithValue(signalsOfClass.changed, &model);
}

void Store::removeModel(LumoModel &model) {
    const auto kind = _kinds.find(typeid(model));
    if (kind == _kinds.end() || kind->second.records.remove(model._id) == 0)
        return;
    model.removed.dispatch(&model);
    kind->second.signals.removed.dispatch(&model);
    kind->second.signals.changed.dispatch(&model);
    erased.dispatch(&model);
}

void Store::purgeStore() {
    for (auto &[type, kind] : _kinds)
        kind.records.clear();
}

void Store::changeID(const QString &newId, LumoModel &model) {
    auto &records = _kinds[typeid(model)].records;
    if (records.value(model._id) != &model)
        return;
    records.remove(model._id);
    records[newId] = &model;
}
