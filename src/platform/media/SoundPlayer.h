#pragma once
#include <functional>
#include <QString>
#include <QThread>

struct Sound {
    QString file = {}; // a WAV
    double volume = 1;
    int times = 1;
    std::function<void(const QString &error)> onFailure = {}; // called later
};

// Plays short sounds, each in a voice of its own, so they may overlap. Where nothing can be heard, for want of a device
// or because a test moves the time by hand, it keeps silent, and that is no failure.
class SoundPlayer {
public:
    static SoundPlayer &instance();

    SoundPlayer() = default;
    virtual ~SoundPlayer();
    SoundPlayer(const SoundPlayer &) = delete;

    virtual void play(const Sound &sound);

private:
    QThread _thread;            // its own, or sounds would stutter when the display is busy
    QObject *_voices = nullptr; // there
};
