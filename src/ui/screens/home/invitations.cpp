#include "ui/screens/home/invitations.h"

#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/screens/ISharingScreens.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NativeCapabilities.h"

void inviteFromFacebook() {
    const Game &game = Game::instance();
    const bool isLogIn = game.facebookInterface->isLogIn();
    if (isLogIn)
        game.peopleScreens.showInviteFacebookFriendsListScreenWithCallback({}, [&game](const QStringList &invited) {
            game.trackerManager->logEvent("Invite facebook friends on home screen clicked - Action finished",
                                          {{"nb friends invited", invited.size()}});
        });
    else
        game.sharingScreens.showNotSignedWithFBPopUp();
    game.trackerManager->logEvent("Invite facebook friends on home screen clicked", {{"is logged in", isLogIn}});
}

void inviteFromTwitter() {
    Game &game = Game::instance();
    NativeCapabilities &device = NativeCapabilities::instance();
    const bool hasApp = device.hasTwitterEnabled();
    if (hasApp)
        device.sendMsgWithTwitter(game.shareController->getShareInfoTwitterMessage());
    else
        game.showErrorPopup(TranslationManager::getText("NO_TWITTER_TITLE"),
                            TranslationManager::getText("NO_TWITTER_DESCRIPTION"));
    game.trackerManager->logEvent("Invite twitter friends on home screen clicked", {{"has app", hasApp}});
}
