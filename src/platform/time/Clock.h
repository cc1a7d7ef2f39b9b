#pragma once
#include "platform/events/Slot.h"

#include <map>
#include <QElapsedTimer>
#include <QTimer>

// The one source of time: timers, frames, tweens, time-outs and films follow it.
// It runs by itself in the program; tests move it by hand.
class Clock {
public:
    enum class Mode { Real, ByHand };

    explicit Clock(Mode mode);
    Clock(const Clock &) = delete;

    Mode mode() const { return _mode; }
    // Milliseconds since the start; only grows.
    double now() const;
    // Milliseconds since 1970.
    qint64 wallTime() const;
    void setWallTime(qint64 milliseconds);

    // Calls back once, or again and again, always from a later turn of the event loop.
    // Ticks that were missed are not made up.
    template <class F> SlotPtr after(double milliseconds, F callback) {
        return schedule(milliseconds, 0, std::make_shared<Callback>(std::move(callback), Callback::Calls::One));
    }
    template <class F> SlotPtr every(double milliseconds, F callback) {
        return schedule(milliseconds, milliseconds,
                        std::make_shared<Callback>(std::move(callback), Callback::Calls::Many));
    }

    // While somebody keeps this, something from outside is on its way, and time moved by hand waits for it.
    std::shared_ptr<void> hold();

    // For tests: runs all that falls due within this time, in its order. False when an answer never came.
    bool advance(double milliseconds);
    // For tests: lets everything arrive that is on its way, while the time stands still.
    bool settle();

private:
    using Callback = CallbackSlot<>;
    struct Task {
        double period;
        std::shared_ptr<Callback> callback;
    };
    // What falls due at the same time runs in the order of registration.
    using Due = std::pair<double, quint64>;

    SlotPtr schedule(double delay, double period, std::shared_ptr<Callback> callback);
    void runDue(double until);
    void wakeForNext();

    const Mode _mode;
    QElapsedTimer _sinceStart;
    QTimer _wake;
    double _now = 0;
    qint64 _wallTimeAtStart;
    quint64 _order = 0;
    std::map<Due, Task> _tasks;
    std::shared_ptr<int> _held = std::make_shared<int>(0);
};
