#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

// A player comes back with address and password.
class LogInEmailDisplay final : public WelcomeCard {
public:
    LogInEmailDisplay(SharedData data, std::function<void()> onForgotPasswordClicked);

    void refresh() override;
    void entered() override;
    void onCreationError(const QString &errorType) override;

private:
    void logIn();

    ZefTextField &_email, &_password;
};
