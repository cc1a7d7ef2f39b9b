#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

// The social network knows the player, and the game does not yet.
class CreateUserWithFacebookDisplay final : public WelcomeCard {
public:
    explicit CreateUserWithFacebookDisplay(SharedData data);

    void refresh() override;

private:
    ZefTextField &_email;
};
