/*
 * Checks a sound file on the caller's thread, then plays it on a second one. That thread starts
 * with the first sound that gets past the checks, and an object living there owns the voices. The
 * destructor stops it and waits.
 */
#include "platform/media/SoundPlayer.h"

#include "platform/World.h"

#include <QAudioDevice>
#include <QFile>
#include <QMediaDevices>
#include <QSoundEffect>
#include <QWaveDecoder>

namespace {

bool isWave(const QString &path) {
    QFile file(path);
    QWaveDecoder wave(&file);
    return file.open(QIODevice::ReadOnly) && wave.open(QIODevice::ReadOnly) && wave.audioFormat().isValid();
}

} // namespace

SoundPlayer &SoundPlayer::instance() {
    return World::current().get<SoundPlayer>();
}

SoundPlayer::~SoundPlayer() {
    _thread.quit();
    // A QThread must not be destroyed while it still runs.
    _thread.wait();
}

void SoundPlayer::play(const Sound &sound) {
    Clock &clock = World::current().clock;
    // Comes before the test for silence, so a damaged file is reported even without a device.
    if (!isWave(sound.file)) { // QSoundEffect would wait for the rest of a damaged one, even when the program ends
        if (sound.onFailure)
            clock.after(0, [=] { sound.onFailure("no sound in " + sound.file); });
        return;
    }
    if (clock.mode() == Clock::Mode::ByHand || QMediaDevices::audioOutputs().isEmpty())
        return;
    if (!_voices) {
        _voices = new QObject;
        _voices->moveToThread(&_thread);
        QObject::connect(&_thread, &QThread::finished, _voices, &QObject::deleteLater);
        _thread.start();
    }
    // Runs in the thread of _voices, as a voice must be created where its parent lives. The sound
    // is copied, since the caller's may be gone by then.
    QMetaObject::invokeMethod(_voices, [voices = _voices, sound] {
        auto *voice = new QSoundEffect(voices);
        QObject::connect(voice, &QSoundEffect::playingChanged, voice, [voice] {
            // The signal also comes when playing starts.
            if (!voice->isPlaying())
                voice->deleteLater();
        });
        voice->setSource(QUrl::fromLocalFile(sound.file));
        voice->setVolume(float(sound.volume));
        voice->setLoopCount(sound.times);
        voice->play();
    });
}
