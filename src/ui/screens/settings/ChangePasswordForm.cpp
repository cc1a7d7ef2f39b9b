/*
 * Takes a password in two fields and passes it on once they agree. Enter leads from the first
 * field to the second, and from there to the OK button, whose tap runs check.
 */
#include "ui/screens/settings/ChangePasswordForm.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "platform/input/Keyboard.h"
#include "ui/fill.h"
#include "ui/onTap.h"

ChangePasswordForm::ChangePasswordForm(std::function<void(const QString &password)> onEntered)
    : _onEntered(std::move(onEntered))
    , _form(Clips::make("ChangePassword"))
    , _password(*_form->child<ZefTextField>("password"))
    , _confirmation(*_form->child<ZefTextField>("passwordConfirmation")) {
    add(_form);
    fill(*_form, {{"newPasswordTextfield", "NEW_PWD"},
                  {"retypePasswordTextfield", "RETYPE_PWD"},
                  {"okButton.textfield", "OK_BTN"}});
    for (ZefTextField *const field : {&_password, &_confirmation}) {
        field->input().setText({});
        field->input().setPassword(true);
    }
    _password.input().returnKey = Qt::EnterKeyNext;
    _password.onEnterPressed = [this] { _confirmation.input().takeFocus(); };
    _confirmation.input().returnKey = Qt::EnterKeyGo;
    // Sends a click to the button, so that Enter and a tap take the same path.
    _confirmation.onEnterPressed = [this] { _form->child("okButton")->send(Event::CLICK); };
    onTap(*_form, "okButton", [this] { check(); });
}

// Two empty fields are equal too, so the callback has to deal with an empty password. If the
// entries differ, a popup says so and the form stays. The form must be owned by a shared_ptr, or
// shared_from_this fails.
void ChangePasswordForm::check() const {
    const auto keep = shared_from_this(); // the callback takes the form away
    Keyboard::instance().clearFocus();
    const QString password = _password.input().text();
    if (password == _confirmation.input().text())
        return _onEntered(password);
    Game::instance().showErrorPopup(TranslationManager::getText("PWD_DIFFERENCE_POPUP_TITLE"),
                                    TranslationManager::getText("PWD_DIFFERENCE_POPUP_BODY"));
}
