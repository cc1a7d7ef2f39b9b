/*
 * Signs up a player of the trial edition with a name, which is required, and an address, which is
 * not. A name alone logs in at once, while an address has to be confirmed in a popup first. The
 * Facebook button pairs instead of logging in.
 */
#include "ui/screens/welcome/SignUpEmailTrialDisplay.h"

#include "logic/controller/AccountController.h"
#include "logic/controller/FacebookController.h"
#include "logic/controller/SignInController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "platform/input/Keyboard.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/screens/welcome/entries.h"
#include "util/whileExists.h"

SignUpEmailTrialDisplay::SignUpEmailTrialDisplay(SharedData data)
    : WelcomeCard("AuthSignUpEmailTrialScreenMC", std::move(data))
    , _username(input("usernameTextField"))
    , _email(input("emailTextField")) {
    fill(*_view, {{"connectTextfield", "CREATE_ACCOUNT_AND_START_ROCKING"},
                  {"usernameLabelTextfield", "USERNAME_LABEL"},
                  {"emailLabelTextfield", "EMAIL_LABEL"},
                  {"explanationTextfield", "EMAIL_EXPLANATION_LABEL"},
                  {"goButton.textfield", "GO_BTN"}});
    fillIconButton(*_view, "facebookButton.facebookButton", "LOGIN_WITH_FB");
    onTap("facebookButton.facebookButton", [] { Game::instance().facebookController->pairWithFacebook(); });
    onTap("goButton", [this] { onLogInWithLogin(); });
    prepareEmailEntry(_email);
}

void SignUpEmailTrialDisplay::refresh() {
    showEntry(_username, _data->login, "USERNAME_TEMP_TEXT");
    // Unlike the name, the address is not taken from the shared data, even if one is stored there.
    showEntry(_email, {}, "OPTIONAL");
}

void SignUpEmailTrialDisplay::onLogInWithLogin() {
    Game &game = Game::instance();
    Keyboard::instance().clearFocus();
    const QString login = entryOf(_username), email = entryOf(_email);
    // Only an empty name is stopped here. The popup's callback runs later, when this card may be
    // gone, hence whileExists().
    if (login.isEmpty())
        return game.showErrorPopup(TranslationManager::getText("USERNAME_INVALID_POPUP_TITLE"),
                                   TranslationManager::getText("USERNAME_INVALID_LENGTH_ERROR"),
                                   whileExists(*this, [](auto &display) { display._username.setWrongState(); }));
    // Stored before the address is confirmed, so the name is still there on the next refresh if
    // the player gives up at the popup.
    _data->login = login;
    // Holds copies of both strings and nothing of the card, because the popup may call it long
    // after this method has returned.
    const auto signUp = [=, &game] { game.accountController->loginWithLogin(login, email); };
    if (email.isEmpty())
        return signUp();
    _data->email = email;
    game.signInController->displayConfirmationPopupForEmail(email, signUp);
}
