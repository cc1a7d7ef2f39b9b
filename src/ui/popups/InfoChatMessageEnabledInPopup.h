#pragma once
#include "ui/popups/BottomSheet.h"

// How many of the games that open the chat with an opponent are still to be played.
class InfoChatMessageEnabledInPopup final : public BottomSheet {
public:
    InfoChatMessageEnabledInPopup(const QString &opponentName, int remaining, int target);
};
