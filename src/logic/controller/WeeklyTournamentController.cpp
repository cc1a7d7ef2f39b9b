#include "logic/controller/WeeklyTournamentController.h"

#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/ClockUIManager.h"
#include "platform/data/Random.h"

void WeeklyTournamentController::setWeeklyScoreResetTimestamp(qint64 time) {
    _isDeviceAhead = World::current().clock.wallTime() / 1000 > time; // the server tells of no end that has passed
    if (time == weeklyScoreResetTimestamp)
        return;
    weeklyScoreResetTimestamp = time;
    ClockUIManager::instance().initClock(time);
    constexpr double SPREAD = 600; // seconds, so that not all players come back at once
    _game.pushNotificationManager->sendLocalNotification(
        TranslationManager::getText("WEEKLY_SCORE_RESET_NOTIFICATIONS"), time + qint64(Random::next() * SPREAD),
        IPushNotificationManager::Recurrence::Week);
}

bool WeeklyTournamentController::hasReachedEndTournament() const {
    return weeklyScoreResetTimestamp != 0 && !_isDeviceAhead &&
           World::current().clock.wallTime() / 1000 > weeklyScoreResetTimestamp;
}
