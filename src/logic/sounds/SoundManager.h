#pragma once
#include "logic/sounds/SoundBundler.h"

// Plays the sound effects, unless the player has switched them off.
class SoundManager {
public:
    static SoundManager &instance();

    static void play(SoundBundler::Sound sound);
    // Keeps the sound device awake, so that the first effect comes in time.
    static void playBackgroundSilent();

    void setSoundsFX(bool on) { _soundsFX = on; }
    bool getSoundsFX() const { return _soundsFX; }

private:
    static void play(SoundBundler::Sound sound, double volume, int times);

    bool _soundsFX = true;
};
