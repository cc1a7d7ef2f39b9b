#pragma once
#include "logic/values/Countdown.h"

// The time that is left of the weekly tournament.
class ClockUIManager final : public Countdown {
public:
    static ClockUIManager &instance();

    // When the tournament ends, in seconds since 1970.
    void initClock(qint64 end) { countTo(end); }
};
