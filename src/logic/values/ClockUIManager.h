#pragma once
#include "logic/values/Countdown.h"
#include "util/Context.h"

class Clip;

// The time that is left of the weekly tournament, on every panel that shows it.
class ClockUIManager {
public:
    static ClockUIManager &instance();

    // When the tournament ends, in seconds since 1970.
    void initClock(qint64 end) { _countdown.countTo(end); }
    void sync() { _countdown.sync(); }

    // The panel shows the time until the scope ends. It hides the numbers while there is none.
    void registerCountdownUI(Context &scope, Clip &panel);

private:
    void updateCountdownUI(const Clip &panel) const;

    Countdown _countdown;
};
