#pragma once
#include "ui/screens/PageScreen.h"

// Finds an opponent by an e-mail address or a username.
class EmailInputScreen final : public PageScreen {
public:
    EmailInputScreen();

private:
    void goBack() override;
};
