#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

// A guest has played the first game and may stay.
class WelcomeTrialDisplay final : public WelcomeCard {
public:
    WelcomeTrialDisplay(SharedData data, std::function<void()> onCreateAccountMethod);
};
