#pragma once
#include "logic/values/SharedNumber.h"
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

class PowerUpUIManager final : public SharedNumber<PowerUpUIManager> {};
