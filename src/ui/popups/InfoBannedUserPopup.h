#pragma once
#include "ui/popups/BottomSheet.h"

// Why the player can't write, and whom to ask about it.
class InfoBannedUserPopup final : public BottomSheet {
public:
    InfoBannedUserPopup();
};
