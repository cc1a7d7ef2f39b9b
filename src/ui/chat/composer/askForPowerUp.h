#pragma once
#include "logic/Popups.h"

class PvPStatus;

// Before a message is paid for with a power-up: asks, unless the player wants no more of that. Without one left it
// leads to the shop, which counts as a no.
void askForPowerUp(const PvPStatus &challenge, const Callback &onYes, const Callback &onNo);
