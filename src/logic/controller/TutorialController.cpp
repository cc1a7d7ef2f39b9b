/*
 * Counts a player with the tutorial flag as a beginner for ten turns, and as a first-time user
 * before the first.
 */
#include "logic/controller/TutorialController.h"

#include "logic/Game.h"

bool TutorialController::isInTutorialMode() const {
    constexpr int TUTORIAL_TURNS = 10;
    const auto &user = _game.getUser();
    // Without a user it is false; nine turns still count, ten do not.
    return user && user->flags.contains(TUTORIAL_KEY) && user->tutorialTurnCount < TUTORIAL_TURNS;
}

bool TutorialController::isFirstTimeUser() const {
    return isInTutorialMode() && _game.getUser()->tutorialTurnCount == 0;
}
