/*
 * Shows the e-mail address and ticket of the signed-in player. The fixed labels are set once in
 * the constructor, while refresh draws the account and draws it again whenever Lumo data has
 * loaded or a home refresh has ended.
 */
#include "ui/screens/settings/AccountSettingsFBScreen.h"

#include "clips/Clips.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "lumosdk/core/Lumo.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/settings/playerTicket.h"
#include "ui/writeName.h"

AccountSettingsFBScreen::AccountSettingsFBScreen()
    : _view(Clips::make("FacebookAccountSettings")) {
    setTitle("ACCOUNT_SETTINGS");
    _content->add(_view);
    fill(*_view, {{"emailLabel", "EMAIL_LABEL"}, {"logOutBtn.textfield", "LOGOUT_BTN"}});
    onTap(*_view, "logOutBtn", [] { Game::instance().sessionController->askConfirmationForLogout(); });
}

void AccountSettingsFBScreen::refresh() {
    // Who has just connected gets the name and picture from there.
    _context.add(Lumo::dataLoaded(), [this] { showAccount(); });
    _context.add(Game::instance().homeRefresh->ended, [this] { showAccount(); });
    showAccount();
}

void AccountSettingsFBScreen::showAccount() {
    // Ends what the last drawing started, so that repeated drawings don't pile up. The
    // subscriptions made in refresh are in _context and stay.
    _shown.renew();
    const SessionController &session = *Game::instance().sessionController;
    const QString email = session.getUserEmail();
    // The pending address stands in as long as the session has no other.
    writeName(*_view, "emailTextField.text", email.isEmpty() ? session.getPendingEmail() : email);
    showAccountTicket(_shown, *_view, session.getDisplayedName());
}
