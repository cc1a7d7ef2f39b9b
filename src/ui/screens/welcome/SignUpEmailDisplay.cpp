/*
 * Collects an address and then a name for a new account. A cover lies over the name until there is
 * reason to open it, and whether the cover is visible is the only record of that state. Leaving
 * the address field or tapping the cover opens the name if an address is there, and a name is
 * suggested from it. At the end both go into the shared data and on to the sign-in controller.
 */
#include "ui/screens/welcome/SignUpEmailDisplay.h"

#include "logic/controller/FacebookController.h"
#include "logic/controller/SignInController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/server/Errors.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/input/Keyboard.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/screens/welcome/entries.h"
#include "ui/screens/welcome/legalText.h"
#include "util/TextUtil.h"

#include <QRegularExpression>

SignUpEmailDisplay::SignUpEmailDisplay(SharedData data)
    : WelcomeCard("AuthSignUpEmailScreenMC", std::move(data))
    , _email(input("emailTextfield"))
    , _username(input("usernameTextfield")) {
    fill(*_view, {{"emailLabelTextfield", "EMAIL_ADDRESS_LABEL"},
                  {"emailDetailsTextfield", "EMAIL_REQUESTED_EXPLANATION_LABEL"},
                  {"usernameLabelTextfield", "USERNAME_LABEL"},
                  {"goButton.textfield", "GO_BTN"},
                  {"facebookPerkTextfield", "FACEBOOK_CONNECT_PERK"}});
    fillIconButton(*_view, "facebookButton.facebookButton", "LOGIN_WITH_FB");
    showLegalText(*_view->child<Text>("privacyTextfield"), [shared = _data] { return shared->hasClickEnabled(); });
    onTap("facebookButton.facebookButton", [] { Game::instance().facebookController->loginWithFacebook(); });
    onTap("goButton", [this] { createAccountWithEmail(); });

    prepareEmailEntry(_email);
    _email.input().returnKey = Qt::EnterKeyNext;
    // Enter opens the name even without an address, which goOnToUsername() refuses to do. The
    // suggestion then comes from the name field as it gains the focus.
    _email.onEnterPressed = [this] {
        setUsernameEnabled(true);
        _username.input().takeFocus();
    };
    // After Enter the cover is already gone, so this does nothing a second time.
    _email.input().on(EntryField::FOCUS_OUT, [this] { goOnToUsername(); });

    const auto cover = _username.addNew<Shape>();
    cover->draw(rectangle({1, 1, 570, 63}, 10), Qt::white, QPen(QColor("#A1BCC8"), 2));
    _cover = cover;
    _username.on(Event::CLICK, [this] {
        if (!_cover->visible)
            return;
        // This leaves the cover in place if the address is empty, so the cover tells afterwards
        // which field should get the focus.
        goOnToUsername();
        (_cover->visible ? _email : _username).input().takeFocus();
    });
    _username.onEnterPressed = [this] { createAccountWithEmail(); };
    EntryField &name = _username.input();
    name.returnKey = Qt::EnterKeyGo;
    name.rules.maxLength = TextUtil::USERNAME_MAX_CHARS;
    name.rules.lowerCase = TextUtil::canForceLowerCase();
    name.on(EntryField::FOCUS_IN, [this] { suggestUsername(); });
}

void SignUpEmailDisplay::refresh() {
    // What the shared data knows replaces what was typed. If neither has anything, the field gets
    // its hint.
    if (!_data->email.isEmpty() || entryOf(_email).isEmpty())
        showEntry(_email, _data->email, "EMAIL_TEMP_TEXT");
    if (!_data->login.isEmpty() || entryOf(_username).isEmpty())
        showEntry(_username, _data->login, "USERNAME_TEMP_TEXT");
    // Must follow the two entries above, which it reads. A name alone is enough to lift the cover,
    // as when the screen was opened with a login.
    setUsernameEnabled(!entryOf(_email).isEmpty() || !entryOf(_username).isEmpty());
}

void SignUpEmailDisplay::entered() {
    Game::instance().trackerManager->logEvent(AnalyticsConstants::EMAIL_EVENT);
}

void SignUpEmailDisplay::onCreationError(const QString &errorType) {
    if (errorType == Errors::INVALID_EMAIL)
        _email.setWrongState();
    if (errorType == Errors::INVALID_LOGIN)
        _username.setWrongState();
}

void SignUpEmailDisplay::setUsernameEnabled(bool isEnabled) {
    _cover->visible = !isEnabled;
    _view->child("usernameLabelTextfield")->alpha = isEnabled ? 1 : 0.5;
}

void SignUpEmailDisplay::goOnToUsername() {
    if (!_cover->visible || entryOf(_email).isEmpty())
        return;
    setUsernameEnabled(true);
    suggestUsername();
}

void SignUpEmailDisplay::suggestUsername() {
    const QString email = entryOf(_email);
    // A name that is already there is not replaced, so this may be called at each change of focus.
    if (email.isEmpty() || !entryOf(_username).isEmpty())
        return;
    static const QRegularExpression BEFORE_FIRST_LETTER("^[^a-z]+");
    const QString person = TextUtil::parseLogin(email.section('@', 0, 0).section('+', 0, 0)).toLower();
    const QString name = QString(person).remove(BEFORE_FIRST_LETTER).left(TextUtil::USERNAME_MAX_CHARS);
    // A suggestion that the service would refuse is dropped without a word, and the player thinks
    // of a name alone.
    if (AccountService::instance().validateUsername(name) == LumoSdkFeedback::SUCCESS)
        showEntry(_username, name, "USERNAME_TEMP_TEXT");
}

void SignUpEmailDisplay::createAccountWithEmail() {
    Keyboard::instance().clearFocus();
    _email.setNormalState();
    _username.setNormalState();
    // The shared data gets the cleaned forms, so the next refresh() shows these and not the text
    // as typed.
    _data->email = entryOf(_email).toLower();
    _data->login = TextUtil::parseLogin(entryOf(_username).toLower());
    Game::instance().signInController->validateEmailAndDisplayConfirmationPopup(_data->email, _data->login);
}
