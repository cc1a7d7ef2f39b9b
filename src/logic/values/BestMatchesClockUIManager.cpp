/*
 * Watches a countdown and dispatches expired once, on the tick that finds a formerly future moment
 * passed.
 */
#include "logic/values/BestMatchesClockUIManager.h"

#include "platform/World.h"

BestMatchesClockUIManager &BestMatchesClockUIManager::instance() {
    return World::current().get<BestMatchesClockUIManager>();
}

BestMatchesClockUIManager::BestMatchesClockUIManager() {
    _countdown.ticked.add([this] {
        const bool isAhead = _countdown.secondsLeft() > 0;
        if (std::exchange(_isAhead, isAhead) && !isAhead)
            expired.dispatch();
    });
}

void BestMatchesClockUIManager::initClock(qint64 end) {
    // Must come before countTo, which ticks at once: a passed end then finds false and dispatches
    // nothing.
    _isAhead = false;
    _countdown.countTo(end);
}
