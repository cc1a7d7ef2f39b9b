#pragma once
#include "ui/popups/BottomSheet.h"

// What the player wants needs the social network: offers to connect with it.
class NotSignedWithFBPopUp final : public BottomSheet {
public:
    // `onClosed` is called once, when the player goes on or closes it.
    NotSignedWithFBPopUp(const QString &type, std::function<void()> onClosed);

private:
    std::function<void()> _onClosed;
};
