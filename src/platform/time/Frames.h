#pragma once
#include "platform/events/Signal.h"

class Clock;

// The display's heartbeat, in two rhythms.
//
// Clips and whatever counts frames run at 24 a second: in each tick the playing clips advance first, then the frame
// listeners run. What measures time, such as a list under a finger, is animated as smoothly as the display can show it.
class Frames {
public:
    static constexpr double USUAL_RATE = 24;

    explicit Frames(Clock &clock);
    ~Frames() { setRate(0); }
    Frames(const Frames &) = delete;

    // Ticks a second; 0 stops both rhythms while timers and answers go on.
    double rate() const { return _rate; }
    void setRate(double perSecond);

    // A listener that is added during a tick first runs in the next one.
    template <class F> SlotPtr onFrame(F callback) { return _entered.add(std::move(callback)); }
    template <class F> SlotPtr nextFrame(F callback) { return _entered.addOnce(std::move(callback)); }

    // Pictures a second that the display can show.
    double displayRate = 60;
    // Calls back at that rate with the milliseconds since the time before. It runs only while somebody listens.
    template <class F> SlotPtr onAnimation(F callback) {
        const SlotPtr slot = _animated.add(std::move(callback));
        startAnimation();
        return slot;
    }

    // After all that moves something, and before it is drawn.
    Signal<> ended;
    Signal<> clipsAdvance, draw;

private:
    void tick();
    void show();
    void startAnimation();
    void animate();

    Clock &_clock;
    double _rate = 0, _lastAnimation = 0;
    SlotPtr _ticker, _animator;
    Signal<> _entered;
    Signal<double> _animated;
};
