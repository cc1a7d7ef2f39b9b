#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

// Sends a mail with a way to a new password.
class ForgotPasswordDisplay final : public WelcomeCard {
public:
    explicit ForgotPasswordDisplay(SharedData data);

    void refresh() override;
};
