/*
 * Starts the making of an account through Facebook from a card with one address field. The shared
 * data fills the field, and the button leads to the Facebook controller.
 */
#include "ui/screens/welcome/CreateUserWithFacebookDisplay.h"

#include "logic/controller/FacebookController.h"
#include "logic/Game.h"
#include "platform/input/Keyboard.h"
#include "ui/fill.h"
#include "ui/screens/welcome/entries.h"
#include "ui/screens/welcome/legalText.h"

CreateUserWithFacebookDisplay::CreateUserWithFacebookDisplay(SharedData data)
    : WelcomeCard("AuthSignUpFacebookScreenMC", std::move(data))
    , _email(input("emailTextField")) {
    fill(*_view, {{"emailLabelTextfield", "EMAIL_ADDRESS_LABEL"}, {"goButton.textfield", "GO_BTN"}});
    showLegalText(*_view->child<Text>("privacyTextfield"), [shared = _data] { return shared->hasClickEnabled(); });
    prepareEmailEntry(_email);
    _email.input().returnKey = Qt::EnterKeyGo;
    // Enter is sent on as a click on the button, so the delay between taps holds for it too.
    _email.onEnterPressed = [this] { _view->child("goButton")->send(Event::CLICK); };
    onTap("goButton", [] {
        Keyboard::instance().clearFocus();
        Game::instance().facebookController->createUserWithFacebook();
    });
}

void CreateUserWithFacebookDisplay::refresh() {
    // An address that is already typed stays when the card comes back.
    if (entryOf(_email).isEmpty())
        showEntry(_email, _data->email, "EMAIL_TEMP_TEXT");
}
