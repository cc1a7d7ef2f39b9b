#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

// Tells a player who has turned back at the social network what the game wants there, and what not.
class RefuseFbPermissionDisplay final : public WelcomeCard {
public:
    RefuseFbPermissionDisplay(SharedData data, std::function<void()> discard);
};
