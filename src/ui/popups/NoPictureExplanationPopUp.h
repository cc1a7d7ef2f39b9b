#pragma once
#include "ui/popups/BottomSheet.h"

// Only VIPs see some pictures: what being one means, and the way there.
class NoPictureExplanationPopUp final : public BottomSheet {
public:
    NoPictureExplanationPopUp();
};
