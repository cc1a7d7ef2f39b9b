#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

// The first thing that a new player sees: the ways into the game.
class WelcomeDisplay final : public WelcomeCard {
public:
    using Action = std::function<void()>;
    WelcomeDisplay(SharedData data, Action showSignUpWithEmail, Action showLogInWithEmail);

    // Starts a guest's account for those who agree to the rules. None of its buttons does so for now.
    void onPlayWithoutLogin();

    // The scene in its picture begins again.
    void refresh() override;
};
