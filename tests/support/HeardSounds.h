#pragma once
#include "platform/media/SoundPlayer.h"
#include "platform/World.h"

#include <QFileInfo>
#include <QStringList>

// Stands in for the loudspeaker: keeps the names of the sounds that were played.
class HeardSounds final : public SoundPlayer {
public:
    static HeardSounds &of(World &world) { return world.add<SoundPlayer, HeardSounds>(); }

    void play(const Sound &sound) override {
        const QFileInfo file(sound.file);
        names << (file.exists() ? file.baseName() : "no such file: " + sound.file);
    }

    QStringList names;
};
