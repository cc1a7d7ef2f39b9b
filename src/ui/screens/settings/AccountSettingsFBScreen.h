#pragma once
#include "ui/screens/PageScreen.h"

// The account of a player who is signed in to the social network.
class AccountSettingsFBScreen final : public PageScreen {
public:
    AccountSettingsFBScreen();

private:
    void refresh() override;
    void showAccount();

    const std::shared_ptr<Clip> _view;
    Context _shown{this, &_context}; // what showAccount has started
};
