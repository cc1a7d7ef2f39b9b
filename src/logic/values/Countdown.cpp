/*
 * Measures the seconds to a moment against the wall clock and passes each timer tick on to
 * listeners.
 */
#include "logic/values/Countdown.h"

#include "platform/World.h"

Countdown::Countdown() {
    _timer.ticked.add([this] { tick(); });
}

void Countdown::countTo(qint64 moment) {
    _moment = moment;
    sync();
}

void Countdown::sync() {
    _timer.start();
    tick();
}

qint64 Countdown::secondsLeft() const {
    return _moment - World::current().clock.wallTime() / 1000;
}

Countdown::Left Countdown::left() const {
    const qint64 left = std::max<qint64>(secondsLeft(), 0);
    // 93784 seconds give 1 day, 2 hours, 3 minutes and 4 seconds. A passed moment gives zeros.
    return {int(left / 86400), int(left / 3600 % 24), int(left / 60 % 60), int(left % 60)};
}

void Countdown::tick() {
    // Stopping comes before the dispatch, so a listener that calls countTo again keeps the timer
    // it has started.
    if (secondsLeft() <= 0)
        _timer.stop();
    ticked.dispatch();
}
