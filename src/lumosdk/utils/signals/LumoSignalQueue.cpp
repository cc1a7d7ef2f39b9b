/*
 * Holds dispatches back until they are released, keyed by the addresses of signal and value so
 * that a repeat is dropped, then sends them in rounds until listeners add nothing more.
 */
#include "lumosdk/utils/signals/LumoSignalQueue.h"

#include "platform/World.h"

LumoSignalQueue &LumoSignalQueue::instance() {
    return World::current().get<LumoSignalQueue>();
}

bool LumoSignalQueue::queue(const void *signal, const void *value, std::function<void()> dispatch) {
    const bool isNew = _known.insert({signal, value}).second;
    if (isNew)
        _pending.push_back(std::move(dispatch));
    return !isNew;
}

void LumoSignalQueue::noteChanged(const RecordClass &recordClass) {
    if (std::ranges::find(_changed, &recordClass) == _changed.end())
        _changed.push_back(&recordClass);
}

void LumoSignalQueue::releaseSignalDispatchQueue() {
    while (!_pending.empty() || !_changed.empty()) {
        const auto pending = std::exchange(_pending, {});
        const auto changed = std::exchange(_changed, {});
        // Forgotten before anything is told, so a listener that changes the same record again gets
        // it into the next round.
        _known.clear();
        if (!changed.empty())
            preQueue.dispatch(changed);
        for (const auto &dispatch : pending)
            dispatch();
        if (!changed.empty())
            postQueue.dispatch(changed);
    }
}

void LumoSignalQueue::purgeSignalDispatchQueue() {
    _pending.clear();
    _known.clear();
}
