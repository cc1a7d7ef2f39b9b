#pragma once
#include "logic/records/MasteryItem.h"

// Mastery points of a player in a playlist, and what they are worth.
namespace MasteryManager {

// The points at which each level is reached.
inline constexpr int LEVEL_THRESHOLD[]{6, 30, 100, 500, 2000};

MasteryItem getMasteryFromXp(int value);

// The stars, each a mastery point, for a right answer that makes a row of so many.
int getStarsFromCombo(int combo);

} // namespace MasteryManager
