#include "addPhone.h"

#include "platform/World.h"
#include "PlayedFacebook.h"
#include "PlayedMultiPeer.h"
#include "PlayedRealtime.h"

void addPhone(World &world) {
    world.add<FacebookBridge, PlayedFacebook>();
    world.add<MultiPeerBridge, PlayedMultiPeer>();
    world.add<RealtimeBridge, PlayedRealtime>();
}
