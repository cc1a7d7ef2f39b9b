#pragma once
#include "logic/records/Lists.h"

// How the player did against everybody in the week that has ended.
struct LastWeek {
    explicit LastWeek(const ChallengeList &challenges);

    int gamesPlayed = 0;
    int opponents = 0;                              // those with whom there was a game
    std::vector<std::shared_ptr<PvPStatus>> beaten; // also by a tie

    int wins() const { return int(beaten.size()); }
    int losses() const { return opponents - wins(); }
    static const char *peopleKey(int count) { return count == 1 ? "PERSON_DESC" : "PEOPLE_DESC"; }
    int percentage() const { return opponents > 0 ? wins() * 100 / opponents : 0; }
};
