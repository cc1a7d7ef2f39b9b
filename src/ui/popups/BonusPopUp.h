#pragma once
#include "ui/popups/BottomSheet.h"

// A present from the game server: "vip" (days), "coin" or "powerup", which the player has received already.
class BonusPopUp final : public BottomSheet {
public:
    BonusPopUp(const QString &type, int amount);
};
