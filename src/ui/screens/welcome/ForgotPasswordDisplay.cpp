#include "ui/screens/welcome/ForgotPasswordDisplay.h"

#include "logic/controller/SignInController.h"
#include "logic/Game.h"
#include "logic/screens/ICurrentScreen.h"
#include "ui/fill.h"

ForgotPasswordDisplay::ForgotPasswordDisplay(SharedData data)
    : WelcomeCard("AuthForgotPasswordScreenMC", std::move(data)) {
    fill(*_view, {{"forgotTextfield", "FORGOT_PWD_TITLE"},
                  {"explanationTextfield", "FORGOT_PWD_EXPLANATION"},
                  {"goButton.textfield", "GO_BTN"}});
    onTap("goButton", [this] {
        Game &game = Game::instance();
        game.currentScreen.showLoadingScreen();
        game.signInController->sendPasswordResetInstructions(_data->email);
    });
}

void ForgotPasswordDisplay::refresh() {
    write(*_view, "emailTextField", _data->email);
}
