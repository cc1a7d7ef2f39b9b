#pragma once
#include "logic/records/NewHighscore.h"
#include "ui/screens/result/ScoreDisplay.h"
#include "ui/screens/Screen.h"

class BubbleSpeach;
class Clip;
class FacebookNudge;
class GameOutro;
class NextChallengeDisplay;
class ResultBar;
class RewardShow;

// The end of a turn. A card tells how both players did, film by film. From there the way leads to what the player earns
// and the next quiz against the same opponent; or, as long as the opponent has not played, to other challenges.
class QuizResultScreen final : public Screen {
public:
    // The high score is there when this quiz has set a new one.
    QuizResultScreen(std::shared_ptr<QuizManager> quiz, std::shared_ptr<const NewHighscore> newHighscore);
    ~QuizResultScreen() override;
    bool hasRoomForNotifications() const override { return false; }

private:
    void arrived() override { _turn.resume(); }
    void departed() override { _turn.pause(); }

    // The card
    void fillCard();
    void openPreviousQuiz();
    void showMovies();
    void countScores();
    void celebrateHighScore();
    void takePicture();
    void showActions();

    // The way on
    void next();
    void startNextTurn();
    void showNextChallenge();

    const std::shared_ptr<QuizManager> _quiz;
    const std::shared_ptr<const NewHighscore> _newHighscore;
    const std::shared_ptr<GameOutro> _outro;
    const std::shared_ptr<Clip> _card;
    ScoreDisplay _scores;

    std::shared_ptr<BubbleSpeach> _message;

    // Waits while another screen covers this one.
    Context _turn{this};
    std::unique_ptr<ResultBar> _bar;
    std::unique_ptr<RewardShow> _rewards;
    std::unique_ptr<FacebookNudge> _nudge;
    std::unique_ptr<NextChallengeDisplay> _nextChallenge;
};
