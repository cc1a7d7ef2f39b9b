#pragma once
#include "ui/screens/PageScreen.h"

// Whom the player wants to play against: a button for each way to find somebody.
class CreateGameScreen final : public PageScreen {
public:
    CreateGameScreen();

private:
    void goBack() override;
};
