#pragma once
#include "util/Context.h"

class Clip;

// Each shows whether the player is a VIP, and for how long, until the scope ends: a line with `title` and `time`, and a
// panel with `title` and one of `expirationTime` and `expiredTime`.
void registerVipMobileStatus(Context &scope, Clip &line);
void registerVipShopMobileStatus(Context &scope, Clip &panel);
