/*
 * Offers to connect with Facebook when something needs it. The title follows the type that the
 * caller passes, and the text promises coins if connecting brings some. Both buttons take the
 * callback out of its member before they use it, so the second of two taps finds it empty.
 */
#include "ui/popups/NotSignedWithFBPopUp.h"

#include "logic/controller/FacebookController.h"
#include "logic/Game.h"
#include "logic/screens/ISharingScreens.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/onTap.h"

NotSignedWithFBPopUp::NotSignedWithFBPopUp(const QString &type, std::function<void()> onClosed)
    : BottomSheet({}, "NotSignedWithFB")
    , _onClosed(std::move(onClosed)) {
    // Decides on both lines about connecting, so that they belong to the same offer.
    const bool bringsCoins = Game::instance().facebookController->bringsCoins();
    fill(*_panel,
         {{"background.title",
           type == ISharingScreens::TYPE_SOCIAL ? "SHARE_ON_FACEBOOK_BTN" : "FIND_FB_FRIENDS_HEADER"},
          {"notLoggedInTextfield", "NOT_LOGGED_WITH_FACEBOOK_TITLE"},
          {"connectTextfield", bringsCoins ? "CONNECT_WITH_FB_AND_GET_COINS_PART_1" : "X2_COIN_INTERSTITIAL_TITLE2"},
          {"connectTextfield2", bringsCoins ? "CONNECT_WITH_FB_AND_GET_COINS_PART_2" : "X2_COIN_INTERSTITIAL_TITLE1"},
          {"postTextfield", "POST_WITH_FB"}});
    for (const char *line : {"notLoggedInTextfield", "postTextfield"}) // some languages need two for it
        verticalCenterTextfield(*_panel->child<Text>(line));
    fillIconButton(*_panel, "facebookButton", "CONNECT_WITH_FB");
    onTap(*_panel, {{"facebookButton",
                     [this] { // stays until the log-in shows something
                         // Held in a local variable, the callback can still run if pairing takes
                         // the sheet away. It may be empty, hence the check below.
                         const auto goOn = std::exchange(_onClosed, {});
                         Game::instance().facebookController->pairWithFacebook();
                         if (goOn)
                             goOn();
                     }},
                    {"closeButton", [this] { close(std::exchange(_onClosed, {})); }}});
}
