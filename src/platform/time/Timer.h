#pragma once
#include "platform/events/Signal.h"

// Ticks again and again and counts the ticks; stopped and started, it goes on counting.
class Timer {
public:
    // With a total, the timer stops by itself after that many ticks.
    explicit Timer(double interval, int total = 0)
        : _interval(interval)
        , _total(total) {}
    ~Timer() { stop(); }
    Timer(const Timer &) = delete;

    void start();
    void stop();
    void reset();
    bool isRunning() const { return _slot != nullptr; }
    int count() const { return _count; }

    Signal<> ticked, completed;

private:
    void tick();

    const double _interval;
    const int _total;
    int _count = 0;
    SlotPtr _slot;
};
