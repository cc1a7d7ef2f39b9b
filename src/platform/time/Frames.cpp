#include "platform/time/Frames.h"

#include "platform/time/Clock.h"

Frames::Frames(Clock &clock)
    : _clock(clock) {
    setRate(USUAL_RATE);
}

void Frames::setRate(double perSecond) {
    if (perSecond == _rate)
        return;
    _rate = perSecond;
    if (const auto ticker = std::exchange(_ticker, nullptr))
        ticker->remove();
    if (perSecond > 0)
        _ticker = _clock.every(1000 / perSecond, [this] { tick(); });
}

void Frames::tick() {
    const auto listeners = _entered.slots();
    clipsAdvance.dispatch();
    for (const auto &listener : listeners)
        listener->call();
    ended.dispatch();
    draw.dispatch();
}
