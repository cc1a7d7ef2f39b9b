#pragma once
#include "logic/values/Countdown.h"

// The time until the server suggests other opponents.
class BestMatchesClockUIManager {
public:
    static BestMatchesClockUIManager &instance();

    // In seconds since 1970. A time that has already passed ends nothing: the answer to whoever asks then may tell the
    // same one again.
    void initClock(qint64 end);
    Signal<> expired;

    // For displays.
    Countdown &countdown() { return _countdown; }

private:
    friend class World;
    BestMatchesClockUIManager();

    Countdown _countdown;
    bool _isAhead = false;
};
