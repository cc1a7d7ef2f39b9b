#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

// A guest takes a name and, if they like, gives an address.
class SignUpEmailTrialDisplay final : public WelcomeCard {
public:
    explicit SignUpEmailTrialDisplay(SharedData data);

    void refresh() override;

private:
    void onLogInWithLogin();

    ZefTextField &_username, &_email;
};
