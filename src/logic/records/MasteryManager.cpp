/*
 * Turns mastery points into a level with its progress, and a row of right answers into stars.
 */
#include "logic/records/MasteryManager.h"

#include <algorithm>
#include <cmath>

MasteryItem MasteryManager::getMasteryFromXp(int value) {
    const auto *const next = std::ranges::upper_bound(LEVEL_THRESHOLD, value);
    const int level = int(next - LEVEL_THRESHOLD);
    if (next == std::end(LEVEL_THRESHOLD))
        return {level, 0, 0}; // nothing comes after it
    // 18 points are level 1, 12 of the 24 points from 6 to 30: 50 percent, and 4.167 for each
    // further point.
    const double previous = level ? next[-1] : 0, way = *next - previous;
    return {level, (value - previous) / way * 100, std::trunc(100 / way * 1000 + 0.5) / 1000};
}

int MasteryManager::getStarsFromCombo(int combo) {
    // Rows of 3, 4 and 5 give 1, 2 and 3 stars.
    return std::clamp(combo - 2, 0, 3);
}
