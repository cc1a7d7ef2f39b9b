#pragma once
#include "ui/popups/BottomSheet.h"

// The player has enough games with strangers, and may ask friends instead.
class TooManyRandomChallengesPopUp final : public BottomSheet {
public:
    TooManyRandomChallengesPopUp();
};
