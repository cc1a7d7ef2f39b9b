#include "ui/screens/settings/AccountSettingsFBScreen.h"

#include "clips/Clips.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/settings/playerTicket.h"

AccountSettingsFBScreen::AccountSettingsFBScreen()
    : _view(Clips::make("FacebookAccountSettings")) {
    setTitle("ACCOUNT_SETTINGS");
    _content->add(_view);
    fill(*_view, {{"emailLabel", "EMAIL_LABEL"}, {"logOutBtn.textfield", "LOGOUT_BTN"}});
    write(*_view, "emailTextField.text", Game::instance().sessionController->getUserEmail());
    onTap(*_view, "logOutBtn", [] { Game::instance().sessionController->askConfirmationForLogout(); });
}

void AccountSettingsFBScreen::refresh() {
    showAccountTicket(_context, *_view, Game::instance().sessionController->getDisplayedName());
}
