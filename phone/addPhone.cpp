#include "addPhone.h"

#include "platform/World.h"
#include "PlayedApps.h"
#include "PlayedMultiPeer.h"
#include "PlayedRealtime.h"

void addPhone(World &world) {
    world.add<NativeCapabilities, PlayedApps>();
    world.add<MultiPeerBridge, PlayedMultiPeer>();
    world.add<RealtimeBridge, PlayedRealtime>();
}
