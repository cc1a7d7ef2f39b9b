/*
 * Explains the use of Facebook and offers two ways on: to log in with it after all, or to call
 * `discard`, with which the welcome screen returns to its first choice.
 */
#include "ui/screens/welcome/RefuseFbPermissionDisplay.h"

#include "logic/controller/FacebookController.h"
#include "logic/Game.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"

RefuseFbPermissionDisplay::RefuseFbPermissionDisplay(SharedData data, std::function<void()> discard)
    : WelcomeCard("InterstitialDeclinePermission", std::move(data)) {
    fill(*_view, {{"titleTextfield", "REFUSAL_FB_ASKING_INFO"},
                  {"dontWorryTextfield", "REFUSAL_FB_DONT_WORRY"},
                  {"infoTextfield", "REFUSAL_FB_BASIC_INFO"},
                  {"postTextfield", "REFUSAL_FB_POST_BEHALF"},
                  {"shareTextfield", "REFUSAL_FB_SHARE"},
                  {"noThxTextfield", "REFUSAL_FB_NO"}});
    // Comes after the texts are filled in, since the room they take decides where their middle
    // lies.
    for (const char *paragraph : {"titleTextfield", "infoTextfield", "postTextfield", "shareTextfield"})
        verticalCenterTextfield(*_view->child<Text>(paragraph));
    fillIconButton(*_view, "facebookButton", "LOGIN_WITH_FB");
    onTap("facebookButton", [] { Game::instance().facebookController->loginWithFacebook(); });
    onTap("noThxTextfield", std::move(discard));
}
