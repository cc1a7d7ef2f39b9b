#pragma once
#include "ui/screens/PageScreen.h"

// Signs the player in to the game service of the device, and out of it.
class LinkedAccountsScreen final : public PageScreen {
public:
    LinkedAccountsScreen();

private:
    void refresh() override;
    void showAccount();
};
