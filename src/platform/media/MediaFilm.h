#pragma once
#include "platform/media/Film.h"
#include "platform/time/Timer.h"

#include <QAudioOutput>
#include <QBuffer>
#include <QMediaPlayer>
#include <QVideoFrame>
#include <QVideoSink>

// A film that the device decodes and plays in real time.
class MediaFilm final : public Film {
public:
    explicit MediaFilm(const QByteArray &bytes);
    ~MediaFilm() override;

    void playFrom(double milliseconds) override;
    void pause() override;
    void setSilent(bool silent) override;

private:
    QBuffer _bytes;
    QVideoSink _sink;
    std::unique_ptr<QAudioOutput> _sound; // none without a device: the film would wait for it
    QMediaPlayer _player;
    // A damaged film may open well and then show nothing. Ticks are missed while the system holds the game still, and
    // the film with it.
    Timer _patience{500, 10};
    QVideoFrame _frame; // that waits to be shown
    SlotPtr _showing;
};
