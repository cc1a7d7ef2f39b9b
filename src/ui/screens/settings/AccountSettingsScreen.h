#pragma once
#include "clips/ZefTextField.h"
#include "ui/screens/PageScreen.h"

// The account of a player who signed up by e-mail. One without an address is asked for it; else the player can change
// the username, as long as the platform allows it, and the password.
class AccountSettingsScreen final : public PageScreen {
public:
    AccountSettingsScreen();

private:
    void refresh() override;
    void goBack() override;

    void connectWithFacebook();
    void setUpEmailEntry();
    void sendEmail();
    void setUpAccount();
    void setUpUsernameEntry();
    void showUsername();
    void openChangePassword();
    void closeChangePassword();

    const bool _hasToValidateEmail;
    const std::shared_ptr<Clip> _form;
    ZefTextField &_entry; // of the address, or of the username
    bool _dirtyText = false;
    NodePtr _changePassword; // in place of the form
};
