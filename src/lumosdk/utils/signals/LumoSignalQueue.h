#pragma once
#include "platform/events/Signal.h"

#include <set>

// Collects what there is to tell about the records while an answer is taken in, and tells it all once the answer is
// done. Each signal goes out once for each value, however often that changed.
class LumoSignalQueue {
public:
    static LumoSignalQueue &instance();

    // The signal has to live until it goes out.
    template <class T> void queueSignalWithValue(Signal<T *> &signal, std::type_identity_t<T> *value) {
        if (!signal.slots().empty()) // thousands of records arrive at once
            queue(&signal, value, [&signal, value] { signal.dispatch(value); });
    }
    void queueSignal(Signal<> &signal) {
        queue(&signal, nullptr, [&signal] { signal.dispatch(); });
    }

    // Also sends what the listeners queue meanwhile.
    void releaseSignalDispatchQueue();
    // What waits is for a user who has logged out.
    void clear();

private:
    void queue(const void *signal, const void *value, std::function<void()> dispatch);

    std::set<std::pair<const void *, const void *>> _known;
    std::vector<std::function<void()>> _pending;
};
