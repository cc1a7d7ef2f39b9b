#pragma once
#include "util/Context.h"

#include <QString>

// A number that many displays show at once. Each class derived from it is one number of the running game.
template <class Name> class SharedNumber {
public:
    static int get() { return instance()._value; }
    // Displays are told before it returns, and only when the number is another one.
    static void set(int value) {
        if (std::exchange(instance()._value, value) != value)
            instance()._shown.dispatch(value);
    }

    // Calls back with the number, now and after each change, until the scope ends.
    template <class F> static SlotPtr show(Context &scope, F callback) {
        const SlotPtr slot = scope.add(instance()._shown, std::move(callback));
        instance()._shown.dispatch(get());
        return slot;
    }

    // How displays write it.
    static QString text(int value) { return QString::number(value); }

private:
    static SharedNumber &instance() { return World::current().get<SharedNumber>(); }

    int _value = 0;
    Signal<int> _shown;
};
