#pragma once
#include "ui/screens/PageScreen.h"

// Who plays, and the ways to all that can be set.
class SettingsScreen final : public PageScreen {
public:
    SettingsScreen();

private:
    void refresh() override;

    const std::shared_ptr<Clip> _view;
    Node &_rows;
};
