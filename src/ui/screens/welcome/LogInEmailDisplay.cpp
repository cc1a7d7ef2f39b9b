/*
 * Logs a player in with address and password. The address travels through the shared data:
 * refresh() brings it in, while logIn() and the way to the forgotten password write it back. A
 * refusal marks the field it concerns until the next attempt or refresh.
 */
#include "ui/screens/welcome/LogInEmailDisplay.h"

#include "logic/controller/SignInController.h"
#include "logic/Game.h"
#include "logic/server/Errors.h"
#include "platform/input/Keyboard.h"
#include "ui/fill.h"
#include "ui/screens/welcome/entries.h"

LogInEmailDisplay::LogInEmailDisplay(SharedData data, std::function<void()> onForgotPasswordClicked)
    : WelcomeCard("AuthLogInScreenMC", std::move(data))
    , _email(input("emailTextField"))
    , _password(input("passwordTextField")) {
    fill(*_view, {{"emailLabelTextfield", "EMAIL_LABEL"},
                  {"passwordLabelTextfield", "PASSWORD"},
                  {"goButton.textfield", "GO_BTN"},
                  {"forgotPasswordButton.textfield", "FORGOT_PWD_TITLE"}});
    onTap("goButton", [this] { logIn(); });
    onTap("forgotPasswordButton", [this, onForgotPasswordClicked = std::move(onForgotPasswordClicked)] {
        // The next card reads the address from the shared data as it slides in, so it has to be
        // stored before the callback.
        _data->email = entryOf(_email);
        onForgotPasswordClicked();
    });

    prepareEmailEntry(_email);
    _email.input().returnKey = Qt::EnterKeyNext;
    _email.onEnterPressed = [this] { _password.input().takeFocus(); };
    EntryField &password = _password.input();
    password.setText({});
    password.setPassword(true);
    password.returnKey = Qt::EnterKeyGo;
    _password.onEnterPressed = [this] { logIn(); };
}

void LogInEmailDisplay::refresh() {
    _email.setNormalState();
    _password.setNormalState();
    // With no address known, a typed one stays, and the password with it.
    if (_data->email.isEmpty() && !entryOf(_email).isEmpty())
        return;
    if (_data->email != entryOf(_email))
        _password.input().setText({}); // it belongs to another account
    showEntry(_email, _data->email, "EMAIL_TEMP_TEXT");
}

void LogInEmailDisplay::entered() {
    // Only the password is missing then. Without a known address the focus is left alone.
    if (!_data->email.isEmpty())
        _password.input().takeFocus();
}

void LogInEmailDisplay::onCreationError(const QString &errorType) {
    if (errorType == Errors::INVALID_EMAIL)
        _email.setWrongState();
    if (errorType == Errors::WRONG_PASSWORD_HASH)
        _password.setWrongState();
}

void LogInEmailDisplay::logIn() {
    Keyboard::instance().clearFocus();
    // Marks of an earlier refusal go first, so that those seen later belong to this attempt.
    _email.setNormalState();
    _password.setNormalState();
    _data->email = entryOf(_email);
    Game::instance().signInController->logInWithEmail(_data->email, _password.input().text());
}
