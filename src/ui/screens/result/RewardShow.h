#pragma once
#include "ui/screens/result/QuizOutcome.h"
#include "ui/screens/result/ScoreDisplay.h"
#include "ui/screens/result/WeeklyScoreDisplay.h"

class GameOutro;

// What follows the card of a quiz that both have played: the coins, the bonus for playing with a friend, and the score
// of the week. The clip tells by events how far it is, and the one button leads on.
class RewardShow {
public:
    // The callback leads to the next turn.
    RewardShow(Context &scope, GameOutro &outro, std::shared_ptr<const QuizManager> quiz,
               std::function<void()> callback);

    // The button of the clip has another task in each part.
    void tapButton();

private:
    void followCoins();
    void followWeek();
    void showCoins(int counted);
    void explainCoins();
    void offerNextStep();
    void claimBonus();
    void showWeek();
    void letTitleDown(double from);
    void setButton(const QString &text, std::function<void()> action);

    Context &_scope;
    GameOutro &_outro;
    const std::shared_ptr<const QuizManager> _quiz;
    const QuizOutcome _outcome;
    const std::function<void()> _callback;
    std::function<void()> _onButton;
    WeeklyScoreDisplay _week;
    int _countedCoins = 0;
    bool _isBonusClaimed = false;
};
