#pragma once
#include "ui/popups/TickBoxQuestion.h"

// Before a message costs a power-up. Leaving the question counts as a no.
class UsePowerUpConfirmationPopup final : public TickBoxQuestion {
public:
    UsePowerUpConfirmationPopup(const std::function<void()> &onYes, const std::function<void()> &onNo);
};
