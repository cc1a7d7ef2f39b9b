#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

// The first thing that a new player sees: the ways into the game.
class WelcomeDisplay final : public WelcomeCard {
public:
    using Action = std::function<void()>;
    WelcomeDisplay(SharedData data, Action showSignUpWithEmail, Action showLogInWithEmail);

    // The scene in its picture begins again.
    void refresh() override;
};
