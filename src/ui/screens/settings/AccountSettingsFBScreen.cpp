#include "ui/screens/settings/AccountSettingsFBScreen.h"

#include "clips/Clips.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/settings/playerTicket.h"

AccountSettingsFBScreen::AccountSettingsFBScreen()
    : _view(Clips::make("FacebookAccountSettings")) {
    setTitle("ACCOUNT_SETTINGS");
    _content->add(_view);
    fill(*_view, {{"emailLabel", "EMAIL_LABEL"}, {"logOutBtn.textfield", "LOGOUT_BTN"}});
    const QString email = Game::instance().sessionController->getUserEmail();
    write(*_view, "emailTextField.text", email.isEmpty() ? TranslationManager::getText("UNAVAILABLE_LABEL") : email);
    onTap(*_view, "logOutBtn", [] { Game::instance().sessionController->askConfirmationForLogout(); });
}

void AccountSettingsFBScreen::refresh() {
    showAccountTicket(_context, *_view, Game::instance().sessionController->getDisplayedName());
}
