#pragma once
#include "platform/events/callWith.h"

#include <functional>
#include <memory>

// The handle of one registered callback: of a signal, an event, a timer, a frame.
// Who registered it can hold it back for a while or take it off for good.
class Slot {
public:
    virtual ~Slot() = default;
    void setEnabled(bool enabled) { _enabled = enabled; }
    bool isEnabled() const { return _enabled && !_removed; }
    bool isRemoved() const { return _removed; }
    void remove() {
        _removed = true;
        if (_running == 0)
            release();
    }

protected:
    // Lets go of what the callback holds; never while it runs.
    virtual void release() = 0;

    bool _enabled = true, _removed = false;
    int _running = 0;
};
using SlotPtr = std::shared_ptr<Slot>;

template <class... Args> class CallbackSlot final : public Slot {
public:
    enum class Calls { Many, One };

    template <class F> CallbackSlot(F callback, Calls calls)
        : _callback([callback = std::move(callback)](Args... args) mutable {
            callWith(callback, static_cast<Args>(args)...);
        })
        , _calls(calls) {}

    // The caller keeps the slot alive meanwhile.
    void call(Args... args) {
        if (!isEnabled())
            return;
        if (_calls == Calls::One)
            _removed = true;
        ++_running;
        _callback(static_cast<Args>(args)...);
        if (--_running == 0 && _removed)
            release();
    }

private:
    void release() override { _callback = nullptr; }

    std::function<void(Args...)> _callback;
    Calls _calls;
};
