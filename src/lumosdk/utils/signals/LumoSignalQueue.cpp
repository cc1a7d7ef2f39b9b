#include "lumosdk/utils/signals/LumoSignalQueue.h"

#include "platform/World.h"

LumoSignalQueue &LumoSignalQueue::instance() {
    return World::current().get<LumoSignalQueue>();
}

void LumoSignalQueue::queue(const void *signal, const void *value, std::function<void()> dispatch) {
    if (_known.insert({signal, value}).second)
        _pending.push_back(std::move(dispatch));
}

void LumoSignalQueue::releaseSignalDispatchQueue() {
    while (!_pending.empty()) {
        const auto pending = std::exchange(_pending, {});
        _known.clear();
        for (const auto &dispatch : pending)
            dispatch();
    }
}

void LumoSignalQueue::clear() {
    _pending.clear();
    _known.clear();
}
