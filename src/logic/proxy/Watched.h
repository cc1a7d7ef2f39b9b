#pragma once
#include "platform/events/Signal.h"

#include <memory>

// A shared record or list that others may follow: they hear of each one that takes the place of the last.
template <class T> class Watched {
public:
    Watched(T value = {})
        : _value(std::move(value)) {}
    // A store that takes the place of another one has its own listeners.
    Watched(const Watched &other)
        : _value(other._value) {}
    Watched &operator=(const Watched &other) {
        _value = other._value;
        _updated.removeAll();
        return *this;
    }

    Watched &operator=(T value) {
        _value = std::move(value);
        triggerUpdate();
        return *this;
    }
    // After a change in place.
    void triggerUpdate() { _updated.dispatch(_value); }
    // Calls back with the value now and after each change.
    template <class F> SlotPtr onUpdate(F listener) {
        const SlotPtr slot = _updated.add(listener);
        listener(_value);
        return slot;
    }

    operator const T &() const { return _value; }
    explicit operator bool() const { return bool(_value); }
    auto operator->() const { return _value.get(); }
    auto &operator*() const { return *_value; }

private:
    T _value;
    Signal<const T &> _updated;
};
