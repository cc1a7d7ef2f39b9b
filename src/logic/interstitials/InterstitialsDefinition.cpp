/*
 * Lists the known pages, each with a condition that tells whether it makes sense at the moment.
 * `InterstitialManager` matches the ids with the server's entries and runs a condition when the
 * page could come, handing it the history. The conditions combine that history with the live state
 * of the game, which they look up on each call instead of capturing it.
 */
#include "logic/interstitials/InterstitialsDefinition.h"

#include "logic/controller/InterstitialController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/MobileAppsUtil.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/time/isRecent.h"

namespace {

Game &game() {
    return Game::instance();
}

const InterstitialController &rules() {
    return *game().interstitialController;
}

// Whether the page was on the display in the last so many seconds.
bool wasShownWithin(double seconds, const JsonReader &history, const QString &id) {
    // In seconds, like the `lastTimestamp` that `onDisplayed` writes. That is the time of the
    // display, not the turn at which the page was chosen.
    const double now = double(World::current().clock.wallTime()) / 1000;
    return isRecent(history.object(id).real("lastTimestamp"), now, seconds);
}

// Limits by time what the period limits by turns: a page that is due is still held back if it was
// on the display too recently.
bool canShowCapped(const JsonReader &history, const QString &id) {
    return !wasShownWithin(GameConstants::instance().capForSameInterstitialTimeFrame, history, id);
}

// A `lastTimestamp` of 0 stands for a page that was never displayed. After its first display such
// a page comes back only while the player counts as new.
bool isFirstTimeOrNewPlayer(const JsonReader &history, const QString &id) {
    return history.object(id).real("lastTimestamp") == 0 || game().isNewPlayer();
}

// A tip is not given twice.
bool noRepeat(const JsonReader &history, const QString &id) {
    return history.object(id).int32("lastDisplay") < 2;
}

bool isWithoutVip(const JsonReader &history, const QString &id) {
    return !game().isCurrentUserVip() && canShowCapped(history, id);
}

bool isTimeForDoubleCoins(const JsonReader &history, const QString &id) {
    constexpr double DAY = 86400;
    // Without a Facebook id the page may return after 3 days (259200 seconds), with one after 7
    // (604800 seconds).
    return !wasShownWithin((game().getUser()->facebookId.isEmpty() ? 3 : 7) * DAY, history, id);
}

bool canRate(const JsonReader &history, const QString &id) {
    // All must hold: a perfect quiz just now, no rating yet, and few requests so far. A count of 5
    // still passes; once `onAskRateApp` has raised it to 6, the page stays away.
    return rules().userJustDidAPerfect() && !history.flag("didRateApp") && history.int32("askedRateAppCount") <= 5 &&
           isFirstTimeOrNewPlayer(history, id);
}

} // namespace

// The order here doesn't decide what comes first; priority and the server's order do. An id must
// equal the one the server sends, and it is also the key of the page's entry in the history, so
// renaming one loses what was noted under it.
std::vector<Interstitial> InterstitialsDefinition::getInterstitials() {
    return {
        {"buyPowerUp", [](auto &, auto &) { return game().getUser()->powerups() == 0; }},
        {"buyPlaylist", [](auto &, auto &) { return rules().userCanAffordAPlaylist(); }},
        {"twitter",
         [](auto &history, auto &id) {
             return NativeCapabilities::instance().hasTwitterEnabled() && canShowCapped(history, id);
         }},
        {"connectFacebook",
         [](auto &history, auto &id) {
             return game().getUser()->facebookId.isEmpty() && isFirstTimeOrNewPlayer(history, id);
         }},
        {"rateAppCustom", canRate},
        {Interstitial::AD, [](auto &, auto &) { return game().adManager->isInterstitialPreCached(); }},
        {"followus",
         [](auto &history, auto &id) { return !history.flag("didFollowUs") && isFirstTimeOrNewPlayer(history, id); }},
        {"likeus",
         [](auto &history, auto &id) {
             return !game().shareController->userLikePage(GameConstants::FB_PAGE_ID) && canShowCapped(history, id);
         }},
        {"tipUnlockClip", noRepeat},
        {"tipStreakForStars", noRepeat},
        {"tipRemoveTwo", noRepeat},
        {"tipShuffle", noRepeat},
        {"tipBuyMore", noRepeat},
        {"tipColorCodedAnswer", noRepeat},
        {"premium", isWithoutVip},
        {"buyNewPlaylist", [](auto &, auto &) { return rules().userCanSeeNewPlaylists(); }},
        {"inviteFriends",
         [](auto &history, auto &id) { return !game().pvpController->hasMaximumPvp() && canShowCapped(history, id); }},
        {"inviteCadenzoFriends",
         [](auto &history, auto &id) {
             // The login is checked first, so the array of friends is only touched for a player
             // who is logged in.
             return game().facebookInterface->isLogIn() && !game().session.cadenzoFriendsArray->empty() &&
                    canShowCapped(history, id);
         }},
        {"vip", isWithoutVip},
        {"freePl",
         [](auto &, auto &) {
             // Only the flag for 50 friends ends this page. Having reached 5, 10 or 25 doesn't, as
             // there is a further goal to invite for.
             return game().facebookInterface->isLogIn() && !game().getUser()->flags.contains(ALREADY_INVITE_50_FLAG);
         }},
        {"facebookFriends2xCoins", isTimeForDoubleCoins},
        {"parlezoAd",
         [](auto &, auto &) {
             return GameConstants::instance().isParlezoOut && !MobileAppsUtil::hasParlezoInstalled();
         }},
    };
}
