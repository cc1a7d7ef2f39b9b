#pragma once
#include "platform/events/Signal.h"

#include <set>

struct RecordClass;

// Collects what there is to tell about the records while an answer is taken in, and tells it all once the answer is
// done. Each signal goes out once for each value, however often that changed.
class LumoSignalQueue {
public:
    static LumoSignalQueue &instance();

    // The signal has to live until it goes out.
    template <class T> void queueSignalWithValue(Signal<T *> &signal, std::type_identity_t<T> *value) {
        noteChanged(value->recordClass());
        if (signal.isHeard()) // thousands of records arrive at once
            queue(&signal, value, [&signal, value] { signal.dispatch(value); });
    }
    // Says whether it was waiting already.
    bool queueSignal(Signal<> &signal) {
        return queue(&signal, nullptr, [&signal] { signal.dispatch(); });
    }
    bool signalIsQueued(const void *signal, const void *value = nullptr) const {
        return _known.contains({signal, value});
    }

    // Around all that is told, with the classes of its records.
    using Classes = std::vector<const RecordClass *>;
    Signal<const Classes &> preQueue, postQueue;
    // Also sends what the listeners queue meanwhile.
    void releaseSignalDispatchQueue();
    // What waits is for a user who has logged out.
    void purgeSignalDispatchQueue();

private:
    bool queue(const void *signal, const void *value, std::function<void()> dispatch);
    void noteChanged(const RecordClass &recordClass);

    std::set<std::pair<const void *, const void *>> _known;
    std::vector<std::function<void()>> _pending;
    Classes _changed;
};
