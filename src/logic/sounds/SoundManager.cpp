/*
 * Turns a sound's name into the path of a wav asset and hands it to the player. Both public ways
 * to play go through the private one, so the switch for effects silences the background sound too.
 */
#include "logic/sounds/SoundManager.h"

#include "logic/Logger.h"
#include "platform/Assets.h"
#include "platform/media/SoundPlayer.h"
#include "platform/World.h"

namespace {

constexpr double SOUND_FX_VOLUME = 0.7;

} // namespace

SoundManager &SoundManager::instance() {
    return World::current().get<SoundManager>();
}

void SoundManager::play(SoundBundler::Sound sound) {
    play(sound, SOUND_FX_VOLUME, 1);
}

void SoundManager::playBackgroundSilent() {
    play(SoundBundler::SoundButtonClick, 0, 10'000);
}

void SoundManager::play(SoundBundler::Sound sound, double volume, int times) {
    if (!sound || !instance()._soundsFX)
        return;
    // A copy of the name goes into the error callback, which may run after this call has returned.
    const QString name = sound;
    SoundPlayer::instance().play({assetPath("sounds/" + name + ".wav"), volume, times, [name](const QString &error) {
                                      Logger::warn("SoundManager.play", "Could not play " + name + ':' + error);
                                  }});
}
