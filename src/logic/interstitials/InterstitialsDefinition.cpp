#include "logic/interstitials/InterstitialsDefinition.h"

#include "logic/controller/InterstitialController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/MobileAppsUtil.h"
#include "platform/bridges/NativeCapabilities.h"

namespace {

Game &game() {
    return Game::instance();
}

const InterstitialController &rules() {
    return *game().interstitialController;
}

// Seconds since the page was last on the display; none when it never was.
std::optional<double> sinceShown(const JsonReader &history, const QString &id) {
    const double time = history.object(id).real("lastTimestamp");
    if (time > 0)
        return double(World::current().clock.wallTime()) / 1000 - time;
    return std::nullopt;
}

bool canShowCapped(const JsonReader &history, const QString &id) {
    const auto since = sinceShown(history, id);
    return !since || *since > GameConstants::instance().capForSameInterstitialTimeFrame;
}

bool isFirstTimeOrNewPlayer(const JsonReader &history, const QString &id) {
    return !sinceShown(history, id) || game().isNewPlayer();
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
    const auto since = sinceShown(history, id);
    return !since || *since > (game().getUser()->facebookId.isEmpty() ? 3 : 7) * DAY;
}

bool canRate(const JsonReader &history, const QString &id) {
    return rules().userJustDidAPerfect() && !history.flag("didRateApp") && history.int32("askedRateAppCount") <= 5 &&
           isFirstTimeOrNewPlayer(history, id);
}

} // namespace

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
             return game().facebookInterface->isLogIn() && !game().session.cadenzoFriendsArray->empty() &&
                    canShowCapped(history, id);
         }},
        {"vip", isWithoutVip},
        {"freePl",
         [](auto &, auto &) {
             return game().facebookInterface->isLogIn() && !game().getUser()->flags.contains(ALREADY_INVITE_50_FLAG);
         }},
        {"facebookFriends2xCoins", isTimeForDoubleCoins},
        {"parlezoAd",
         [](auto &, auto &) {
             return GameConstants::instance().isParlezoOut && !MobileAppsUtil::hasParlezoInstalled();
         }},
    };
}
