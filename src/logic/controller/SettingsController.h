#pragma once
#include "logic/controller/AbstractController.h"

#include <QJsonObject>

class GameUser;

// Opens the settings, keeps the player's choices, and changes the account.
class SettingsController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void showSettingsScreen();
    void showAccountSettingsScreen();
    void showLegalTermsScreen();
    void showSelectLocaleScreen();
    void showSelectPlaylistRegionScreen();
    void showLinkedAccounts();
    void showAdvancedSettings();
    void showEmailInputScreen();

    // Choices kept on this device
    void saveSoundsFX(bool on);
    // The language in which the game speaks now.
    void saveLanguage();
    void setShouldPostOGAction(bool on);
    void setShouldShowOpponentAnswer(bool on);
    void setShouldEnableLocalDiscovery(bool on);
    void saveDontShowChatConfirmationPowerUpAgain(bool dontShow);
    bool shouldShowChatConfirmationPowerUp() const;

    // Choices kept by the server, any of "shouldPush", "shouldFilterChat", "shouldShowLocation" and
    // "shouldRemainOffline". Calls back once they are sent, or at once when all are as they were.
    void setShouldSaveAdvanceSettingsOnServer(QJsonObject choices, Callback onSettingsSaved);

    // The account. The player is told how it went, while they wait for it.
    void validateAndUpdateUsername(const QString &username, Callback onUpdated = {});
    void updateUsername(const QString &username, Callback onUpdated = {});
    void updatePassword(const QString &password);
    // Any of "login", "email" and "description", for the game server.
    void updateUser(QJsonObject changes, bool shouldDisplayConfirmationPopup = false);

private:
    void keep(bool GameUser::*choice, bool value);
    void onUserRefused(const QString &code);
    void showInformationUpdated();
    void onUsernameRefused(const QString &code);
};
