/*
 * Starts an invitation through Facebook or Twitter, or shows a popup when the network can't be
 * used. Both functions ask for that first, act on the answer and then log the tap together with
 * it.
 */
#include "ui/screens/home/invitations.h"

#include "logic/controller/FriendsController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ISharingScreens.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NativeCapabilities.h"

void inviteFromFacebook() {
    const Game &game = Game::instance();
    const bool isLogIn = game.facebookInterface->isLogIn();
    if (isLogIn)
        game.friendsController->inviteFacebookFriends({}, [&game](const FacebookInvitation &invitation) {
            // Logged when the invitation reports back, with the number of receivers. The event at
            // the end of the function is logged for each tap, whatever comes of it.
            game.trackerManager->logEvent(
                AnalyticsConstants::INVITE_FACEBOOK_FRIENDS_ON_HOME_SCREEN_CLICKED_ACTION_FINISHED_EVENT,
                {{"nb friends invited", invitation.to.size()}});
        });
    else
        game.sharingScreens.showNotSignedWithFBPopUp();
    game.trackerManager->logEvent(AnalyticsConstants::INVITE_FACEBOOK_FRIENDS_ON_HOME_SCREEN_CLICKED_EVENT,
                                  {{"is logged in", isLogIn}});
}

void inviteFromTwitter() {
    Game &game = Game::instance();
    NativeCapabilities &device = NativeCapabilities::instance();
    // Asked once, so that the logged value is the one that chose the branch.
    const bool hasApp = device.hasTwitterEnabled();
    if (hasApp)
        device.sendMsgWithTwitter(game.shareController->getShareInfoTwitterMessage());
    else
        game.showErrorPopup(TranslationManager::getText("NO_TWITTER_TITLE"),
                            TranslationManager::getText("NO_TWITTER_DESCRIPTION"));
    game.trackerManager->logEvent(AnalyticsConstants::INVITE_TWITTER_FRIENDS_ON_HOME_SCREEN_CLICKED_EVENT,
                                  {{"has app", hasApp}});
}
