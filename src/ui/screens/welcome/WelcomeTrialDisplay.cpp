/*
 * Fills the card that offers a guest two ways to stay, by Facebook or by email; the Facebook
 * button goes straight to the game's controller, while the email button is left to the callback of
 * whoever makes the card.
 */
#include "ui/screens/welcome/WelcomeTrialDisplay.h"

#include "logic/controller/FacebookController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"

WelcomeTrialDisplay::WelcomeTrialDisplay(SharedData data, std::function<void()> onCreateAccountMethod)
    : WelcomeCard("AuthWelcomeTrialScreenMC", std::move(data)) {
    fill(*_view, {{"connectTextfield", "WHY_NOT_CONNECT_WITH_FB_AND_GET_ITEMS"},
                  {"postFbTextield", "POST_WITH_FB"},
                  {"postTextfield", "POST_WITH_EMAIL"},
                  {"enjoyTextfield", "ENJOY_TRIVELLA"}});
    // Written apart from the others, since this text needs lower case.
    write(*_view, "orTextfield", TranslationManager::getText("OR").toLower());
    fillIconButton(*_view, "facebookButton", "LOGIN_WITH_FB");
    fillIconButton(*_view, "emailButton", "CREATE_ACCOUNT_BTN");
    onTap("facebookButton", [] { Game::instance().facebookController->pairWithFacebook(); });
    onTap("emailButton", std::move(onCreateAccountMethod));
}
