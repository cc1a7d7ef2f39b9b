#pragma once
#include "platform/events/Signal.h"

class Clock;

// The display's heartbeat. In each tick the playing clips advance first, then the frame listeners run,
// then those who wait for the end of the frame, and last the display is drawn.
class Frames {
public:
    static constexpr double USUAL_RATE = 24;

    explicit Frames(Clock &clock);
    ~Frames() { setRate(0); }
    Frames(const Frames &) = delete;

    // Ticks a second; 0 stops the frames while timers and answers go on.
    double rate() const { return _rate; }
    void setRate(double perSecond);

    // A listener that is added during a tick first runs in the next one.
    template <class F> SlotPtr onFrame(F callback) { return _entered.add(std::move(callback)); }
    template <class F> SlotPtr nextFrame(F callback) { return _entered.addOnce(std::move(callback)); }

    Signal<> clipsAdvance, ended, draw;

private:
    void tick();

    Clock &_clock;
    double _rate = 0;
    SlotPtr _ticker;
    Signal<> _entered;
};
