/*
 * Lays out two pairs of bars with the graph below them. The all-time pair takes its scores
 * straight from the challenge, while the other sums the weeks that lastWeeks picks. The graph is
 * made by the caller and only placed here.
 */
#include "ui/chat/stats/GamesWonPanel.h"

#include "clips/Clips.h"
#include "logic/records/PvPStatus.h"
#include "logic/records/PvPWeeklyStats.h"
#include "platform/text/Text.h"
#include "platform/text/TextFitting.h"
#include "ui/chat/stats/graphPlaces.h"
#include "ui/fill.h"

namespace {

void showBar(Clip &bar, int score, int topScore) {
    for (const char *field : {"score", "overScore"})
        write(bar, field, QString::number(score));
    // The frame is the score in percent of the higher one: 3 against 4 gives frame 75. The inner
    // max avoids a division by zero at 0 against 0, and the outer one keeps the frame from falling
    // below 1.
    bar.gotoAndStop(std::max(1, 100 * score / std::max(1, topScore)));
}

void showPair(Clip &totals, const QByteArray &period, int opponentScore, int userScore) {
    // Both bars of a pair share one scale, so the leader's goes to frame 100; bars of different
    // pairs cannot be compared.
    const int topScore = std::max(opponentScore, userScore);
    showBar(*totals.child<Clip>("opp" + period + "Score"), opponentScore, topScore);
    showBar(*totals.child<Clip>("me" + period + "Score"), userScore, topScore);
}

} // namespace

GamesWonPanel::GamesWonPanel(const PvPStatus &challenge, const WeeklyStatsList &weeks, const NodePtr &graph)
    : StatsPanel(challenge, HEIGHT, 20) {
    const auto totals = Clips::make("GraphResultMiddle");
    totals->y = _contentTop + 10;
    fill(*totals,
         {{"allTimeLabelTextfield", "STATS_ALL_TIME_TAB"}, {"last5WeekLabelTextfield", "STATS_LAST_5_WEEK_LABEL"}});
    for (const char *label : {"allTimeLabelTextfield", "last5WeekLabelTextfield"})
        verticalCenterTextfield(*totals->child<Text>(label));

    int opponentScore = 0, userScore = 0;
    for (const auto &week : lastWeeks(*weeks)) {
        opponentScore += week->opponentScore;
        userScore += week->userScore;
    }
    showPair(*totals, "AllTime", challenge.opponentGlobalScore, challenge.userGlobalScore);
    showPair(*totals, "Week", opponentScore, userScore);
    add(totals);

    graph->x = 60;
    graph->y = totals->y + totals->canvas().height() + 20;
    add(graph);
}
