#pragma once
#include "logic/managers/Services.h"
#include "lumosdk/bridges/LumoBridgeManager.h"

// What the platform's SDK needs of the device, by the services of the game.
LumoBridgeManager platformBridges(const Services &services);
