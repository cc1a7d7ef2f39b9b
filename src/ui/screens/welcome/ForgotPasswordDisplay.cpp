/*
 * Shows the address from the shared data and asks for reset instructions to be sent to it. The
 * card has no entry of its own, so whoever leads here must store the address first.
 */
#include "ui/screens/welcome/ForgotPasswordDisplay.h"

#include "logic/controller/SignInController.h"
#include "logic/Game.h"
#include "logic/screens/ICurrentScreen.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"

ForgotPasswordDisplay::ForgotPasswordDisplay(SharedData data)
    : WelcomeCard("AuthForgotPasswordScreenMC", std::move(data)) {
    fill(*_view, {{"forgotTextfield", "FORGOT_PWD_TITLE"},
                  {"explanationTextfield", "FORGOT_PWD_EXPLANATION"},
                  {"goButton.textfield", "GO_BTN"}});
    onTap("goButton", [this] {
        Game &game = Game::instance();
        game.currentScreen.showLoadingScreen();
        // Read at the tap, because other cards may change the address after this one is built.
        game.signInController->sendPasswordResetInstructions(_data->email);
    });
}

void ForgotPasswordDisplay::refresh() {
    constexpr double MIDDLE = 357; // between the dotted lines
    write(*_view, "emailTextField", _data->email);
    stackUp({_view->child<Text>("emailTextField")}, 0, MIDDLE);
}
