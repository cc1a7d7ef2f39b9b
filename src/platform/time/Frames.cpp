#include "platform/time/Frames.h"

#include "platform/time/Clock.h"

namespace {

void stop(SlotPtr &timer) {
    if (const auto running = std::exchange(timer, nullptr))
        running->remove();
}

} // namespace

Frames::Frames(Clock &clock)
    : _clock(clock) {
    setRate(USUAL_RATE);
}

void Frames::setRate(double perSecond) {
    if (perSecond == _rate)
        return;
    _rate = perSecond;
    stop(_ticker);
    stop(_glider);
    if (perSecond > 0)
        _ticker = _clock.every(1000 / perSecond, [this] { tick(); });
}

void Frames::tick() {
    const auto listeners = _entered.slots();
    clipsAdvance.dispatch();
    for (const auto &listener : listeners)
        listener->call();
    startGliding(); // again for those whose scope was paused
    if (!_glider)   // or the next picture comes with the glide, so that all come evenly
        show();
}

void Frames::show() {
    ended.dispatch();
    draw.dispatch();
}

void Frames::startGliding() {
    if (_glider || _rate == 0 || !_glided.isHeard())
        return;
    _lastGlide = _clock.now();
    _glider = _clock.every(1000 / displayRate, [this] { glide(); });
}

void Frames::glide() {
    const double now = _clock.now();
    _glided.dispatch(now - std::exchange(_lastGlide, now));
    show();
    if (!_glided.isHeard())
        stop(_glider);
}
