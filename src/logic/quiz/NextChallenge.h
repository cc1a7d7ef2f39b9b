#pragma once
#include "logic/controller/AbstractController.h"

class PvPStatus;

// Where the player goes after a turn: to the next challenge, to a new one or home, past what is shown between quizzes.
class NextChallenge final : public AbstractController {
public:
    using AbstractController::AbstractController;

    int getPendingChallengeNumber() const;
    void startNewChallengeWithDifferentOpponent();
    void showInterstitialAndGoBackToMenu();
    void closeInterstitial(bool displayDummyLoadingScreen);

private:
    bool isPending(const PvPStatus &challenge) const;

    bool _isWanted = false;
};
