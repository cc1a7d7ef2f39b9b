#pragma once
#include "util/Context.h"

class Clip;
class QuizManager;

// How often each of the two has won this week, and the roll of the one number that rises.
class WeeklyScoreDisplay {
public:
    // The panel tells the time until the week ends as long as the scope lasts.
    void setupWeeklyScorePanel(Context &scope, Clip &scorePanel, const QuizManager &quiz, bool userHasWon);
    void updateCounter(const Clip &scorePanel, bool userHasWon) const;

private:
    std::shared_ptr<Clip> _newWeekReset; // in place of the numbers, when the week has begun anew
};
