/*
 * Registers a played implementation for each bridge of the phone in the given world, so that the
 * game asks for the interface and gets the one from here. A new service needs its include and a
 * line in addPhone.
 */
#include "addPhone.h"

#include "platform/World.h"
#include "PlayedAds.h"
#include "PlayedCapabilities.h"
#include "PlayedFacebook.h"
#include "PlayedGameCenter.h"
#include "PlayedGooglePlayGames.h"
#include "PlayedMultiPeer.h"
#include "PlayedNotifications.h"
#include "PlayedOfferWall.h"
#include "PlayedPinterest.h"
#include "PlayedRealtime.h"

void addPhone(World &world) {
    world.add<FacebookBridge, PlayedFacebook>();
    world.add<MultiPeerBridge, PlayedMultiPeer>();
    world.add<NativeCapabilities, PlayedCapabilities>();
    world.add<PinterestBridge, PlayedPinterest>();
    world.add<RealtimeBridge, PlayedRealtime>();
    world.add<OfferWallBridge, PlayedOfferWall>();
    world.add<GameCenterBridge, PlayedGameCenter>();
    world.add<GooglePlayGamesBridge, PlayedGooglePlayGames>();
    world.add<PushNotification, PlayedNotifications>();
    // It's enough that the variable exists, even with an empty value.
    if (qEnvironmentVariableIsSet("ADS"))
        world.add<MoPubBridge, PlayedAds>();
}
