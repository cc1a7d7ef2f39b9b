#include "ui/screens/settings/SettingsScreen.h"

#include "clips/Clips.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/texts/TranslationManager.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/settings/playerTicket.h"

namespace {

constexpr Setting HELP_URL("HELP_URL");

bool hasLinkedAccounts() {
    return !DeviceFacts::instance().isiOS();
}

void showHelp() {
    Game::instance().trackerManager->logEvent("Open Help");
    AddressGate::instance().open(HELP_URL);
}

} // namespace

SettingsScreen::SettingsScreen()
    : _view(Clips::make(hasLinkedAccounts() ? "AndroidSettingsView" : "SettingsView")) {
    SettingsController &settings = *Game::instance().settingsController;
    onTap(*_view, {{"accountBtn", [&] { settings.showAccountSettingsScreen(); }},
                   {"languageBtn", [&] { settings.showSelectLocaleScreen(); }},
                   {"advancedBtn", [&] { settings.showAdvancedSettings(); }},
                   {"helpBtn", showHelp},
                   {"legalButton", [&] { settings.showLegalTermsScreen(); }}});
    if (hasLinkedAccounts())
        onTap(*_view, "linkedBtn", [&] { settings.showLinkedAccounts(); });
    _content->add(_view);
}

void SettingsScreen::refresh() {
    const Game &game = Game::instance();
    setTitle("SETTINGS");
    fill(*_view, {{"accountBtn.textfield", "ACCOUNT_SETTINGS"},
                  {"languageBtn.textfield", "LANGUAGES_SETTINGS"},
                  {"advancedBtn.textfield", "ADVANCED_SETTINGS_BTN"},
                  {"helpBtn.textfield", "HELP_SETTINGS"},
                  {"legalButton.textfield", "LEGAL_TERMS_TITLE"},
                  {"versionText", "VERSION_LABEL"}});
    if (hasLinkedAccounts())
        fill(*_view, {{"linkedBtn.textfield", "LINKED_ACCOUNTS_TITLE"}});
    write(*_view, "languageBtn.language", TranslationManager::LOCALE_NAMES.at(TranslationManager::getCurrentLocale()));
    write(*_view, "versionNumber", game.appVersion + (GameConstants::instance().isPremium ? " Plus" : ""));
    showPlayerTicket(_context, *_view, "userPicture", game.sessionController->getDisplayedName());
    _view->child("attentionSymbol")->visible = game.sessionController->hasPendingEmails();
}
