/*
 * Hands out the set of limits and switches that the current World holds, and lets an answer of the
 * version check overwrite the ones that the server tunes. The start-up's own values, such as
 * isPremium or isDev, have no key here, so an answer leaves them alone.
 */
#include "logic/GameConstants.h"

#include "platform/World.h"

GameConstants &GameConstants::instance() {
    return World::current().get<GameConstants>();
}

void GameConstants::update(const JsonReader &answer) {
    answer.update(scoreVersion, "scoreVersion");
    answer.update(scoreParams, "scoreParams");
    answer.update(randomVersion, "randomVersion");
    answer.update(maxDisplayedChallengesFree, "MAX_CHALLENGES_FREE");
    // The server's names cross here: its PREMIUM limit goes to VIP players, 80 at first, and its
    // PREMIUM_NO_VIP limit to maxDisplayedChallengesPremium, 40 at first.
    answer.update(maxDisplayedChallengesVip, "MAX_CHALLENGES_PREMIUM");
    answer.update(maxDisplayedChallengesPremium, "MAX_CHALLENGES_PREMIUM_NO_VIP");
    answer.update(isYouTubeActivated, "mobileYouTubeActivated");
    answer.update(showLocationDuringLoading, "location");
    answer.update(secondsBeforeVIPExpiration, "secondsBeforeExpiration");
    answer.update(secondsAfterVIPExpiration, "secondsAfterExpiration");
    answer.update(nudgeVersion, "nudgeVersion");
    answer.update(newUserTimeFrame, "newUserTimeFrame");
    answer.update(capForSameInterstitialTimeFrame, "capForSameInterstitialTimeFrame");
    answer.update(askForPublishPermissionEnabled, "askForPublishPermission");
    answer.update(askForPublishPermissionTurnOffset, "askForPublishPermissionTurnOffset");
    answer.update(isParlezoOut, "isParlezoOut");
    answer.update(showCadenzoNextChallenge, "showCQNextChallenge");
    answer.update(maxPvpAsBeginner, "maxPvpAsBeginner");
    answer.update(isPinterestEnabled, "isPinterestEnabled");
    answer.update(vipShopOnly, "vipShopOnly");
}
