#pragma once
#include "ui/popups/BottomSheet.h"

// Somebody has signed up with this e-mail address before: the player takes another one, or logs in.
class EmailActionPopUp final : public BottomSheet {
public:
    EmailActionPopUp();
};
