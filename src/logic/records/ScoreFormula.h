#pragma once
#include "platform/data/JsonReader.h"

// The points of a right answer. Game and server compute them separately, the server from times and choices alone, and
// have to agree: so the order of all operations counts.
struct ScoreFormula {
    int version = 0;
    // What versions other than 0 and 1 need: `points`, a list of [seconds, points] with rising times, `combo`, the
    // bonus for each number of right answers before, and `lastComboMultiplier`.
    JsonReader params = {};

    // For an answer after so many milliseconds of the clip, with so many right answers in a row just before it.
    int points(int time, int combo) const;

private:
    int fromTable(double seconds, int combo) const;
};
