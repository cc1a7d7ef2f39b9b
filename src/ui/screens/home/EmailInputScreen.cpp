/*
 * Takes one line of text and hands it to the PvP controller to be checked. Enter sends a click to
 * the go key, so both ways run through the same handler. Each refresh() puts the focus into the
 * field, and going back leads to the choice of opponents.
 */
#include "ui/screens/home/EmailInputScreen.h"

#include "clips/Clips.h"
#include "clips/ZefTextField.h"
#include "logic/controller/PvPController.h"
#include "logic/Game.h"
#include "platform/input/Keyboard.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/welcome/entries.h"
#include "util/UIUtils.h"

EmailInputScreen::EmailInputScreen()
    : _form(Clips::make("UserInput")) {
    setTitle("FIND_OPPONENT_HEADER");
    fill(*_form, {{"text", "FIND_OPPONENT_EMAIL_OR_USERNAME"}, {"goButton.textfield", "GO_BTN"}});
    verticalCenterTextfield(*_form->child<Text>("text"));
    ZefTextField &field = *_form->child<ZefTextField>("inputTextField");
    field.input().setText({});
    prepareEmailEntry(field);
    field.input().returnKey = Qt::EnterKeyGo;
    field.onEnterPressed = [this] { _form->child("goButton")->send(Event::CLICK); };
    // The field may be captured by reference because it belongs to `_form`, on which this handler
    // hangs too.
    onTap(*_form, "goButton", [&field] {
        Keyboard::instance().clearFocus();
        Game::instance().pvpController->validateOpponentEmailOrUsername(field.input().text());
    });

    const double scale = UIUtils::scaleRatio() / UIUtils::widthRatio();
    _form->x = UIUtils::DEFAULT_WIDTH / 2.;
    // Shrinks along with the form: ratios of 1.5 and 2 give a scale of 0.75 and a y of 37.5.
    _form->y = 50 * scale;
    _form->scaleX = _form->scaleY = scale;
    _content->add(_form);
}

// There is nothing else to do here than to type. The field comes to the stage after its screen.
void EmailInputScreen::refresh() {
    _context.nextFrame([this] { _form->child<ZefTextField>("inputTextField")->input().takeFocus(); });
}

void EmailInputScreen::goBack() {
    Game::instance().pvpController->showCreateGameScreen();
}
