#pragma once
#include "ui/popups/BottomSheet.h"

// The player stays a VIP for longer.
class VipExtendedPopUp final : public BottomSheet {
public:
    VipExtendedPopUp();
};
