#pragma once
#include "logic/values/SharedNumber.h"
#include "platform/clips/Clip.h"
#include "util/UIUtils.h"

// What the player has, wherever it shows. Only the player's record sets these numbers.

class BestWeeklyScoreUIManager final : public SharedNumber<BestWeeklyScoreUIManager> {};

// Coins.
class CashAmountUIManager final : public SharedNumber<CashAmountUIManager> {
public:
    static QString text(int value) { return UIUtils::formatAmount(value); }
};

// Playlists.
class GenreCountUIManager final : public SharedNumber<GenreCountUIManager> {};

class PowerUpUIManager final : public SharedNumber<PowerUpUIManager> {
public:
    // The bag of popcorn: full from three on, and empty without any.
    static void updatePopCornState(Clip &icon, int count) { icon.gotoAndStop(std::clamp(4 - count, 1, 4)); }
};
