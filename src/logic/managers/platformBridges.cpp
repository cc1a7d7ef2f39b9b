/*
 * Builds the SDK's bridges: Facebook is the game's own service, and single sign-on is opened under
 * the name of the team that fits the build.
 */
#include "logic/managers/platformBridges.h"

#include "logic/GameConfig.h"
#include "logic/GameConstants.h"

LumoBridgeManager platformBridges(const Services &services) {
    const QString team = GameConstants::instance().isInHouse ? GameConfig::INHOUSE_TEAM_ID : GameConfig::TEAM_ID;
    LumoBridgeManager bridges;
    bridges.facebook = services.facebookInterface;
    bridges.singleSignOn.open(team + ".com.orbwell");
    return bridges;
}
