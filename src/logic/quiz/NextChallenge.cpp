/*
 * Remembers in one flag what the player wants after the interstitial, another challenge or the
 * menu. The two methods that show the interstitial set the flag first, and closeInterstitial reads
 * it to choose the way: to the first pending challenge, to the creation of a game if none is
 * pending, or home.
 */
#include "logic/quiz/NextChallenge.h"

#include "logic/controller/InterstitialController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/quiz/QuizManager.h"

int NextChallenge::getPendingChallengeNumber() const {
    return int(std::ranges::count_if(*_game.session.pvpStatusArray,
                                     [this](const auto &challenge) { return isPending(*challenge); }));
}

bool NextChallenge::isPending(const PvPStatus &challenge) const {
    // The challenge in play may still say that it is the user's turn. It is left out, or the
    // player could be sent straight back to the quiz just played.
    const bool isInPlay = _game.quizManager && _game.quizManager->getOpponentId() == challenge.opponentId;
    return challenge.getIsUserTurn() && !challenge.hasBeenDeleted() && !isInPlay;
}

void NextChallenge::startNewChallengeWithDifferentOpponent() {
    _isWanted = true;
    const int pending = getPendingChallengeNumber();
    // A new challenge has to be made only when none is pending, so the permission for it is asked
    // only then.
    if (pending == 0 && !_game.pvpController->checkCanStartNewChallenge())
        return;
    _game.trackerManager->logEvent(pending == 0 ? AnalyticsConstants::CREATE_PVP_CLICK_EVENT
                                                : AnalyticsConstants::CLICK_NEXT_CHALLENGE_AFTER_QUIZ_EVENT);
    _game.quizController->dataOpponent = {};
    _game.interstitialController->showInterstitial();
}

void NextChallenge::showInterstitialAndGoBackToMenu() {
    _isWanted = false;
    _game.interstitialController->showInterstitial();
}

void NextChallenge::closeInterstitial(bool displayDummyLoadingScreen) {
    if (!_isWanted)
        return _game.goBackToMenu();
    const auto &challenges = *_game.session.pvpStatusArray;
    // Searched anew rather than remembered from the click, since the list may have changed while
    // the interstitial was shown.
    const auto next = std::ranges::find_if(challenges, [this](const auto &challenge) { return isPending(*challenge); });
    if (next != challenges.end())
        return _game.quizController->selectGenre({{"opponentId", (*next)->opponentId}}, {}, {},
                                                 displayDummyLoadingScreen);
    --_game.quizController->createGameInARow;
    _game.goBackToMenu();
    _game.pvpController->showCreateGameScreen();
}
