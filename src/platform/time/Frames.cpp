/*
 * Drives two repeating clock tasks: a ticker for clips and frame listeners, and an animator that
 * stops once no animation listener is heard. Pictures are shown by the animator while there is
 * one, otherwise by the ticker.
 */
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
    // At a rate above 0 the next tick starts it again if it is still heard.
    stop(_animator);
    if (perSecond > 0)
        _ticker = _clock.every(1000 / perSecond, [this] { tick(); });
}

void Frames::tick() {
    // Taken before the clips advance, so that a listener they add waits for the next tick.
    const auto listeners = _entered.slots();
    clipsAdvance.dispatch();
    for (const auto &listener : listeners)
        listener->call();
    startAnimation(); // again for those whose scope was paused
    if (!_animator)   // or the next picture comes with the animation, so that all come evenly
        show();
}

void Frames::show() {
    ended.dispatch();
    draw.dispatch();
}

void Frames::startAnimation() {
    if (_animator || _rate == 0 || !_animated.isHeard())
        return;
    // The first step is measured from here, not from the end of an earlier animation.
    _lastAnimation = _clock.now();
    _animator = _clock.every(1000 / displayRate, [this] { animate(); });
}

void Frames::animate() {
    const double now = _clock.now();
    _animated.dispatch(now - std::exchange(_lastAnimation, now));
    show();
    if (!_animated.isHeard())
        stop(_animator);
}
