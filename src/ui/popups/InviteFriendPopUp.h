#pragma once
#include "ui/popups/BottomSheet.h"

// The ways in which this player, on this device, can tell friends of the game.
class InviteFriendPopUp final : public BottomSheet {
public:
    InviteFriendPopUp();
};
