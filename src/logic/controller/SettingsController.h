#pragma once
#include "logic/controller/AbstractController.h"

// Opens the settings and keeps the player's choices.
class SettingsController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void showSettingsScreen();
    void showAccountSettingsScreen();
    void showLegalTermsScreen();
    void showSelectLocaleScreen();
    void showLinkedAccounts();
    void showEmailInputScreen();

    void saveSoundsFX(bool on);
    // The language in which the game speaks now.
    void saveLanguage();
    void setShouldEnableLocalDiscovery(bool on);
    void saveDontShowChatConfirmationPowerUpAgain(bool dontShow);
};
