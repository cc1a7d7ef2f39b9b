#include "lumosdk/utils/signals/LumoSignalQueue.h"

#include "platform/World.h"

LumoSignalQueue &LumoSignalQueue::instance() {
    return World::current().get<LumoSignalQueue>();
}

bool LumoSignalQueue::queue(const void *signal, const void *value, std::function<void()> dispatch) {
    const bool isNew = _known.insert({signal, value}).second;
    if (isNew)
        _pending.push_back(std::move(dispatch));
    return isNew;
}

void LumoSignalQueue::queueSignal(Signal<> &signal) {
    queue(&signal, nullptr, [&signal] { signal.dispatch(); });
}

void LumoSignalQueue::noteClass(std::type_index type) {
    if (std::find(_classes.begin(), _classes.end(), type) == _classes.end())
        _classes.push_back(type);
}

void LumoSignalQueue::releaseSignalDispatchQueue() {
    while (!_pending.empty()) {
        const auto pending = std::exchange(_pending, {});
        const auto classes = std::exchange(_classes, {});
        _known.clear();
        if (!classes.empty())
            preQueue.dispatch(classes);
        for (const auto &dispatch : pending)
            dispatch();
        if (!classes.empty())
            postQueue.dispatch(classes);
    }
}
