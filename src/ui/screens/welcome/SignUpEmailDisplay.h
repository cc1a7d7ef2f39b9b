#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

// A new player gives an e-mail address and, if they like, a name.
class SignUpEmailDisplay final : public WelcomeCard {
public:
    explicit SignUpEmailDisplay(SharedData data);

    void refresh() override;
    void entered() override;
    void onCreationError(const QString &errorType) override;

private:
    // The name comes after the address, from which one is suggested.
    void setUsernameEnabled(bool isEnabled);
    void goOnToUsername();
    void suggestUsername();
    void createAccountWithEmail();

    ZefTextField &_email, &_username;
    NodePtr _cover;
};
