#pragma once
#include "util/Context.h"

// The device's Back key does this until the scope ends, and no longer leaves the game.
// There is one such action at a time: the one that was registered last.
void registerBackButtonForAndroid(Context &scope, std::function<void()> callback);
