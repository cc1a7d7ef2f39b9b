#include "addPhone.h"

#include "platform/World.h"
#include "PlayedRealtime.h"

void addPhone(World &world) {
    world.add<RealtimeBridge, PlayedRealtime>();
}
