/*
 * Runs one of two forms, chosen once in the constructor by whether the session lets the e-mail
 * address be edited. One form sends an address for validation; the other edits the username and
 * leads to the password form. Both share _entry, the Facebook button and the logout. The password
 * form takes the place of _form in _content, and _changePassword being set is what tells goBack
 * which of the two is showing.
 */
#include "ui/screens/settings/AccountSettingsScreen.h"

#include "clips/Clips.h"
#include "logic/controller/AccountController.h"
#include "logic/controller/FacebookController.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/SignInController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/MobileAppsUtil.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "platform/input/Keyboard.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/settings/ChangePasswordForm.h"
#include "ui/screens/settings/playerTicket.h"
#include "ui/screens/welcome/entries.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

// The initializers build on each other, so the members must stay declared in this order: the flag
// picks the clip, and the clip holds the entry.
AccountSettingsScreen::AccountSettingsScreen()
    : _hasToValidateEmail(Game::instance().sessionController->canEditEmail())
    , _form(Clips::make(_hasToValidateEmail ? "ValidateEmailAccountSettings" : "EmailAccountSettings"))
    , _entry(*_form->child<ZefTextField>(_hasToValidateEmail ? "emailTextFieldEditable" : "usernameTextField")) {
    setTitle("ACCOUNT_SETTINGS");
    _content->add(_form);
    _hasToValidateEmail ? setUpEmailEntry() : setUpAccount();
    fill(*_form,
         {{"connectFbText", "CONNECT_WITH_FB"},
          {"connectFbDescription",
           Game::instance().facebookController->bringsCoins() ? "FACEBOOK_CONNECT_PERK" : "FIND_FB_FRIENDS_HEADER"},
          {"logOutBtn.textfield", "LOGOUT_BTN"}});
    onTap(*_form, {{"facebookButton", [this] { connectWithFacebook(); }},
                   {"logOutBtn", [] { Game::instance().sessionController->askConfirmationForLogout(); }}});
    // Comes after the setup has filled the entry, so that the text put there by code doesn't count
    // as typed.
    _entry.input().on(EntryField::CHANGE, [this] { _dirtyText = true; });
}

void AccountSettingsScreen::refresh() {
    showAccountTicket(_context, *_form, Game::instance().sessionController->getUsername());
}

void AccountSettingsScreen::connectWithFacebook() {
    // The account is of another kind after pairing, so this screen is left first and the settings
    // choose again.
    Game::instance().facebookController->pairWithFacebook(_context.guard([] {
        Game::instance().currentScreen.showPreviousScreen();
        Game::instance().settingsController->showAccountSettingsScreen(); // which is another one now
    }));
}

// Starts with the pending address, if there is one. Enter and the button both lead to sendEmail.
void AccountSettingsScreen::setUpEmailEntry() {
    fill(*_form,
         {{"validateEmailText", "ACCOUNT_SETTING_VALIDATE_EMAIL_LABEL"}, {"sendButton.textfield", "SEND_EMAIL_BTN"}});
    prepareEmailEntry(_entry);
    _entry.input().setText(Game::instance().sessionController->getPendingEmail());
    _entry.onEnterPressed = [this] { sendEmail(); };
    _form->child("sendButton")->on(Event::CLICK, [this] { sendEmail(); });
}

void AccountSettingsScreen::sendEmail() {
    Keyboard::instance().clearFocus();
    const Game &game = Game::instance();
    const QString email = _entry.input().text();
    if (email.isEmpty())
        return game.currentScreen.showOneButtonPopup({TranslationManager::getText("INVALID_EMAIL_ERROR_POPUP_TITLE"),
                                                      TranslationManager::getText("INVALID_EMAIL_ERROR_POPUP_BODY")});
    // Holds its own copy of the address, as the confirmation may call it after this method has
    // returned.
    const auto send = [email] { Game::instance().accountController->validateEmail(email, [] {}); };
    // An address left as it was filled in goes out at once, while an edited one is confirmed
    // first. The flag is not reset, so typing the old address back still asks.
    _dirtyText ? game.signInController->displayConfirmationPopupForEmail(email, send, {}) : send();
}

void AccountSettingsScreen::setUpAccount() {
    const SessionController &session = *Game::instance().sessionController;
    fill(*_form, {{"usernameLabel", "USERNAME_LABEL"},
                  {"emailLabel", "EMAIL_LABEL"},
                  {"changeBtn.textfield", "CHANGE_PWD_HEADER"},
                  {"saveBtn.textfield", "SAVE_BTN"},
                  {"emailEditLabel", "EMAIL_EDIT_LABEL"}});
    writeName(*_form, "emailTextField.text", session.getUserEmail());
    write(*_form, "parlezoBtn.textfield", "Parlezo");
    // The label and the button belong together, so one flag shows or hides both.
    _form->child("emailEditLabel")->visible = _form->child("parlezoBtn")->visible =
        GameConstants::instance().isParlezoOut;
    onTap(*_form, {{"changeBtn", [this] { openChangePassword(); }},
                   {"parlezoBtn", [] { MobileAppsUtil::launchParlezo({}, "accountSettings"); }}});
    setUpUsernameEntry();
}

// The save button is hidden until the text changes. A tap hands the text to the settings, and
// their callback runs showUsername, which hides the button again.
void AccountSettingsScreen::setUpUsernameEntry() {
    showUsername();
    _entry.input().setHints(Qt::ImhNoPredictiveText);
    Node &saveButton = *_form->child("saveBtn");
    _entry.input().on(EntryField::CHANGE, [&saveButton] { saveButton.visible = true; });
    saveButton.on(Event::CLICK, [this] {
        Keyboard::instance().clearFocus();
        Game::instance().settingsController->validateAndUpdateUsername(_entry.input().text(),
                                                                       _context.guard([this] { showUsername(); }));
    });
}

// Takes the name from the session, not from the entry, so what was typed is replaced by the name
// that is in force.
void AccountSettingsScreen::showUsername() {
    const SessionController &session = *Game::instance().sessionController;
    writeName(*_form, "userName", session.getUsername());
    write(_entry, "text", session.getUsername());
    // Must follow the write above: if that counts as a change, the handler would show the button
    // again.
    _form->child("saveBtn")->visible = false;
    if (!session.canEditUsername())
        _entry.fix();
}

// Swaps the forms. _form is out of the tree but still owned by its member, so _entry and the
// handlers remain valid. Two empty entries come back as an empty password, which closes the form
// and changes nothing.
void AccountSettingsScreen::openChangePassword() {
    _changePassword = std::make_shared<ChangePasswordForm>([this](const QString &password) {
        closeChangePassword();
        if (!password.isEmpty())
            Game::instance().settingsController->updatePassword(password);
    });
    // Centres the form: one that is 100 narrower than the screen starts at 50.
    _changePassword->x = (UIUtils::DEFAULT_WIDTH - _changePassword->width()) / 2;
    _changePassword->y = 20;
    _form->removeFromParent();
    _content->add(_changePassword);
    _scroller.scrollToOrigin();
    setTitle("CHANGE_PWD_HEADER");
}

// Clears the member as it takes the form away, so the next goBack leaves the screen.
void AccountSettingsScreen::closeChangePassword() {
    std::exchange(_changePassword, nullptr)->removeFromParent();
    _content->add(_form);
    setTitle("ACCOUNT_SETTINGS");
}

void AccountSettingsScreen::goBack() {
    _changePassword ? closeChangePassword() : PageScreen::goBack();
}
