#pragma once
#include "platform/bridges/NativeBridge.h"

// Lets the music of another app play on beneath the game.
class BackgroundMusicBridge : public NativeBridge<BackgroundMusicBridge> {
public:
    // At the start, and whenever the player comes back to the game.
    virtual void init() {}
};
