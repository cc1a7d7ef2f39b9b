#pragma once
#include "ui/popups/BottomSheet.h"

// Offers the ways to earn coins.
class FreeCoinsPopUp final : public BottomSheet {
public:
    FreeCoinsPopUp();
};
