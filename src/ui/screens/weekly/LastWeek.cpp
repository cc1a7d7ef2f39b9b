/*
 * Sums up the previous week's scores: opponents with no points on either side are skipped, 3 to 3
 * counts as beaten, and a null list leaves zeros.
 */
#include "ui/screens/weekly/LastWeek.h"

#include "logic/records/PvPStatus.h"

LastWeek::LastWeek(const ChallengeList &challenges) {
    if (!challenges)
        return;
    for (const auto &challenge : *challenges) {
        const int own = challenge->userPreviousWeeklyScore, other = challenge->opponentPreviousWeeklyScore;
        if (own + other == 0)
            continue;
        gamesPlayed += own + other;
        ++opponents;
        if (own >= other)
            beaten.push_back(challenge);
    }
}
