#include "logic/controller/SettingsController.h"

#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/texts/TranslationManager.h"

void SettingsController::showSettingsScreen() {
    _game.trackerManager->logEvent("Open Settings");
    _game.screenManager->showSettingsScreen();
}

void SettingsController::showAccountSettingsScreen() {
    _game.trackerManager->logEvent("Open Profile");
    if (_game.facebookInterface->isLogIn())
        _game.screenManager->showAccountSettingsFBScreen(_game.getUser());
    else
        _game.screenManager->showAccountSettingsScreen(_game.getUser());
}

void SettingsController::showLegalTermsScreen() {
    _game.trackerManager->logEvent("Open Legal");
    _game.screenManager->showLegalTermsScreen();
}

void SettingsController::showSelectLocaleScreen() {
    _game.screenManager->showSelectLocaleScreen();
}
void SettingsController::showLinkedAccounts() {
    _game.screenManager->showLinkedAccounts();
}
void SettingsController::showEmailInputScreen() {
    _game.screenManager->showEmailInputScreen();
}

void SettingsController::saveSoundsFX(bool on) {
    _game.getUser()->soundsFX = on;
    _game.getUser()->storeLocally();
}

void SettingsController::saveLanguage() {
    _game.getUser()->language = TranslationManager::getCurrentLocale();
    _game.getUser()->storeLocally();
}

void SettingsController::setShouldEnableLocalDiscovery(bool on) {
    _game.getUser()->localDiscoveryEnabled = on;
    if (on)
        _game.sessionController->advertiseNearby();
    else
        _game.localDiscoveryManager->stopAssistant();
}

void SettingsController::saveDontShowChatConfirmationPowerUpAgain(bool dontShow) {
    _game.getUser()->showChatConfirmationPowerUp = !dontShow;
    _game.getUser()->storeLocally();
}
