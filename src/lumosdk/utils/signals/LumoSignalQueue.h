#pragma once
#include "platform/events/Signal.h"

#include <set>
#include <typeindex>

// Collects what there is to tell about the records while an answer is taken in, and tells it all once the answer is
// done. Each signal goes out once for each value, however often that changed.
class LumoSignalQueue {
public:
    using Classes = std::vector<std::type_index>;

    static LumoSignalQueue &instance();

    // The signal has to live until it goes out.
    template <class T> void queueSignalWithValue(Signal<T *> &signal, std::type_identity_t<T> *value) {
        if (queue(&signal, value, [&signal, value] { signal.dispatch(value); }))
            noteClass(typeid(*value));
    }
    void queueSignal(Signal<> &signal);
    bool signalIsQueued(const void *signal, const void *value = nullptr) const {
        return _known.contains({signal, value});
    }

    // Also sends what the listeners queue meanwhile.
    void releaseSignalDispatchQueue();

    // Frame each release, with the classes of the values that had something to tell.
    Signal<const Classes &> preQueue, postQueue;

private:
    using Pair = std::pair<const void *, const void *>;

    bool queue(const void *signal, const void *value, std::function<void()> dispatch);
    void noteClass(std::type_index type);

    std::set<Pair> _known;
    std::vector<std::function<void()>> _pending;
    Classes _classes;
};
