/*
 * Prepares the weekly scores and later sets them in motion. The setup holds the winner's counter
 * one step back, or puts a single clip in place of both counters, and updateCounter then plays
 * whichever was prepared. So the setup comes first, and both calls need the same panel and the
 * same userHasWon.
 */
#include "ui/screens/result/WeeklyScoreDisplay.h"

#include "clips/Clips.h"
#include "clips/WeeklyScoreCounterClip.h"
#include "logic/quiz/QuizManager.h"
#include "ui/fill.h"
#include "ui/widgets/registerCountdownUI.h"
#include "ui/writeName.h"

namespace {

WeeklyScoreCounterClip &counterOf(const Clip &panel, bool user) {
    return *panel.child<WeeklyScoreCounterClip>(user ? "userCounter" : "opponentCounter");
}

} // namespace

void WeeklyScoreDisplay::setupWeeklyScorePanel(Context &scope, Clip &scorePanel, const QuizManager &quiz,
                                               bool userHasWon) {
    registerCountdownUI(scope, scorePanel);
    const int userScore = quiz.getPvpStatus()->userWeeklyScore;
    const int opponentScore = quiz.getPvpStatus()->opponentWeeklyScore;
    writeName(scorePanel, "opponentName", quiz.getOpponentName());
    fill(scorePanel, {{"userName", "ME"}});

    WeeklyScoreCounterClip &ofUser = counterOf(scorePanel, true), &ofOpponent = counterOf(scorePanel, false);
    const bool isCounted = quiz.isWinCounted();
    // A counted win leaves one of the scores above 0, so 0 to 0 here means that the count has
    // started afresh.
    if (isCounted && userScore == 0 && opponentScore == 0) {
        for (const char *part : {"userCounter", "opponentCounter", "separator"})
            scorePanel.child(part)->visible = false;
        _newWeekReset = Clips::make("NewWeekResetScore");
        _newWeekReset->x = ofOpponent.x;
        _newWeekReset->y = ofOpponent.y;
        return scorePanel.add(_newWeekReset);
    }
    ofUser.setCount(userScore);
    ofOpponent.setCount(opponentScore);
    WeeklyScoreCounterClip &ofWinner = counterOf(scorePanel, userHasWon);
    // A counted win is already in the score: 5 shows 4 and has 5 as nextCount. With a counted
    // score of 0, before is -1, so 0 is shown and nextCount is 0 too.
    const int before = (userHasWon ? userScore : opponentScore) - (isCounted ? 1 : 0);
    ofWinner.setCount(std::max(before, 0));
    ofWinner.nextCount = before + 1;
}

void WeeklyScoreDisplay::updateCounter(const Clip &scorePanel, bool userHasWon) const {
    if (_newWeekReset)
        _newWeekReset->play();
    else
        counterOf(scorePanel, userHasWon).play();
}
