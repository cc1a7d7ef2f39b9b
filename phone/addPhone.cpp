#include "addPhone.h"

#include "platform/World.h"
#include "PlayedCapabilities.h"
#include "PlayedFacebook.h"
#include "PlayedMultiPeer.h"
#include "PlayedPinterest.h"
#include "PlayedRealtime.h"

void addPhone(World &world) {
    world.add<FacebookBridge, PlayedFacebook>();
    world.add<MultiPeerBridge, PlayedMultiPeer>();
    world.add<NativeCapabilities, PlayedCapabilities>();
    world.add<PinterestBridge, PlayedPinterest>();
    world.add<RealtimeBridge, PlayedRealtime>();
}
