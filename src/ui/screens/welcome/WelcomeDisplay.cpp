/*
 * Offers the ways into the game: Facebook, an account by e-mail, or a log-in. The welcome screen
 * hands in what the last two do, so this card knows nothing of its neighbours. A guest's account
 * goes through a popup with the legal terms and is made only after a yes.
 */
#include "ui/screens/welcome/WelcomeDisplay.h"

#include "logic/controller/AccountController.h"
#include "logic/controller/FacebookController.h"
#include "logic/Game.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/lineUp.h"
#include "ui/screens/welcome/legalText.h"

WelcomeDisplay::WelcomeDisplay(SharedData data, Action showSignUpWithEmail, Action showLogInWithEmail)
    : WelcomeCard("AuthWelcomeScreenMC", std::move(data)) {
    fill(*_view, {{"connectTextfield", "CONNECT_WITH_FB_AND_GET_COINS_PART_1"},
                  {"connectTextfield_part2", "CONNECT_WITH_FB_AND_GET_COINS_PART_2"},
                  {"permissionsTextfield", "FACEBOOK_PERMISSIONS_DISCLAIMER"},
                  {"haveAccountTextfield", "ALREADY_ACCOUNT_LABEL"},
                  {"loginButton.textfield", "LOG_IN_BTN"}});
    fillIconButton(*_view, "facebookButton", "CONNECT_WITH_FB");
    fillIconButton(*_view, "emailButton", "SIGN_UP_BTN");
    const double middle = _view->canvas().width() / 2;
    // The rows are lined up after the texts are filled in, since their widths depend on the
    // language.
    lineUp({_view->child("coin"), _view->child("connectTextfield_part2")}, 14, middle);
    auto *const login = _view->child<Clip>("loginButton");
    const double unseen = login->width() - login->child<Text>("textfield")->textWidth(); // at its right end
    // With a clip 200 wide and a text of 120 in it, 80 are unseen. Moving the middle 40 to the
    // right puts what can be seen in the centre.
    lineUp({_view->child("haveAccountTextfield"), login}, 4, middle + unseen / 2);

    onTap("facebookButton", [] { Game::instance().facebookController->loginWithFacebook(); });
    onTap("emailButton", std::move(showSignUpWithEmail));
    onTap("loginButton", std::move(showLogInWithEmail));
}

void WelcomeDisplay::onPlayWithoutLogin() {
    // This does not come through onTap(), so it has to ask for itself whether the tap counts.
    if (!_data->hasClickEnabled())
        return;
    // The popup's callbacks hold the shared data and not this card, so they do not depend on how
    // long it lives.
    Game::instance().currentScreen.showTwoButtonPopup(
        {.title = TranslationManager::getText("LEGAL_TERMS_TITLE"),
         .text = TranslationManager::getText("TOS"),
         .onYes = [] { Game::instance().accountController->createAnonymousUser(); },
         .prepareText =
             [shared = _data](Text &text) { showLegalText(text, [shared] { return shared->hasClickEnabled(); }); }});
}

void WelcomeDisplay::refresh() {
    // Runs each time the card slides in, but not when the screen first shows it, as that goes
    // without a refresh. Only direct children that are clips start over.
    for (const NodePtr &part : _view->child("promoteFlavorImage")->children())
        if (auto *const clip = dynamic_cast<Clip *>(part.get()))
            clip->gotoAndPlay(1);
}
