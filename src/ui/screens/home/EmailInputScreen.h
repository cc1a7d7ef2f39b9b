#pragma once
#include "ui/screens/PageScreen.h"

// Finds an opponent by an e-mail address or a username.
class EmailInputScreen final : public PageScreen {
public:
    EmailInputScreen();

private:
    void refresh() override;
    void goBack() override;

    const std::shared_ptr<Clip> _form;
};
