#pragma once
#include <functional>
#include <memory>

class Clip;
class QString;
class QuizManager;

// The two players and their scores: on the card of a result, and on the panels that come after it.
class ScoreDisplay {
public:
    // The card of a quiz that the opponent has still to play, of one that both have played, and of the player's own one
    // from the turn before. A cover lies over the last one until its button is tapped.
    void initForOpponentWaitingState(Clip &gameResult, const QString &genreName);
    void initForCurrentQuizState(Clip &gameResult, const QString &genreName);
    void initForPreviousQuizState(Clip &gameResult, const QString &genreName, std::function<void()> callback);
    void onPreviousOverlayClicked(Clip &gameResult);

    // The scores on the card begin with 0.
    void setupFriendAndUserScoresOnGameResult(const QuizManager &quiz, Clip &gameResult) const;
    void setupFriendsAndUserPanel(const QuizManager &quiz, Clip &friendsPanel, Clip &userPanel) const;

private:
    std::shared_ptr<Clip> _previousChallengeOverlay;
    bool _isInWaitingState = false;
};
