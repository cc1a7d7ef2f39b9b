#pragma once
#include "logic/Popups.h"

// Whatever fills the display, in every area of the game.
class ICurrentScreen {
public:
    virtual ~ICurrentScreen() = default;
    virtual void showPreviousScreen() = 0;
    virtual void removePopup() = 0;
    // Unless the player has answered it, and it is on its way out.
    virtual void removeOpenPopup() = 0;
    virtual void showOneButtonPopup(const OneButtonPopup &popup) = 0;
    virtual void showTwoButtonPopup(const TwoButtonPopup &popup) = 0;
    virtual void showNativePopup(const TwoButtonPopup &popup) = 0;
    virtual void showLoadingScreen() = 0;
    virtual void removeLoadingScreen() = 0;
    virtual bool isLoading() const = 0;
    virtual bool isPlayScreen() const = 0;
    virtual bool isCovered() const = 0; // by a pop-up or the loading screen
    virtual bool canDisplayReferralScreen() const = 0;
    virtual bool isQuizScreen() const = 0;
    virtual bool isChatScreen() const = 0;
    virtual bool shouldDisplayBanner() const = 0;
    // For screens that have pulled something up, which none of today's do.
    virtual void removePullUp() {}
};
