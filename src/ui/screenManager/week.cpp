/*
 * Puts up the animation for the weekly reset, feeds it, and takes it away again while it still
 * waits.
 */
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/weekly/ResetWeeklyScoreAnimation.h"

void ScreenManager::showResetWeeklyScoreAnimation(const ChallengeList &challenges, bool waitForData) {
    // With the animation up already, a call that still waits for data changes nothing.
    if (!current<ResetWeeklyScoreAnimation>())
        replaceScreen<ResetWeeklyScoreAnimation>(challenges, waitForData);
    else if (!waitForData)
        forward(&ResetWeeklyScoreAnimation::updateData, challenges);
}

// A result that the player is looking at stays.
void ScreenManager::hideResetWeeklyScoreAnimation(const HomeLists &lists) {
    if (const auto screen = current<ResetWeeklyScoreAnimation>(); screen && screen->isWaiting())
        showPlayScreen(lists);
}
