#pragma once
#include "platform/time/Timer.h"

#include <QtGlobal>

// Tells once a second how long it is to a moment, until that has passed. It asks the clock each time, so it is right
// again after the device has slept.
class Countdown {
public:
    struct Left {
        int days, hours, minutes, seconds;
    };

    Countdown();

    // In seconds since 1970.
    void countTo(qint64 moment);
    // Starts the ticks again, and ticks at once.
    void sync();

    bool isRunning() const { return _timer.isRunning(); }
    qint64 moment() const { return _moment; }
    // Negative when it has passed.
    qint64 secondsLeft() const;
    Left left() const;

    Signal<> ticked;

private:
    void tick();

    Timer _timer{1000};
    qint64 _moment = 0;
};
