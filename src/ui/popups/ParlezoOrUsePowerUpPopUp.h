#pragma once
#include "ui/popups/BottomSheet.h"

// Before a message costs a power-up: it would be free in the maker's messenger. Leaving the question counts as a no.
class ParlezoOrUsePowerUpPopUp final : public BottomSheet {
public:
    static constexpr auto DONT_SHOW_AGAIN_PARLEZO_OR_USE_POWER_UP_POPUP = "DontShowAgainParlezoOrUsePowerUpPopUp";

    ParlezoOrUsePowerUpPopUp(const QString &opponentName, const std::function<void()> &onYes,
                             const std::function<void()> &onNo);
    // The player wants to be asked no more.
    static bool isDeclined();

private:
    void toggleDontShowAgain();
};
