#include "platform/media/MediaFilm.h"

#include "platform/World.h"

#include <QAudioDevice>
#include <QMediaDevices>

namespace {

// Qt converts any other one into a picture by reading a plane that isn't there, or by writing beyond the picture.
bool canBeShown(QVideoFrame frame) {
    if (frame.handleType() != QVideoFrame::NoHandle) // in the memory of the hardware that has decoded it
        return true;
    if (frame.pixelFormat() == QVideoFrameFormat::Format_YUV422P || !frame.map(QVideoFrame::ReadOnly))
        return false;
    bool isWhole = true;
    for (int plane = 0; plane < frame.planeCount(); ++plane)
        isWhole &= frame.bits(plane) != nullptr;
    frame.unmap();
    return isWhole;
}

} // namespace

MediaFilm::MediaFilm(const QByteArray &bytes) {
    _patience.completed.add([this] { failed.dispatch(); });
    _patience.start();

    // Pictures come from another thread, and the rest from within calls: all wait for the event loop.
    const auto listen = [this](auto *sender, auto signal, auto callback) {
        QObject::connect(sender, signal, &_player, callback, Qt::QueuedConnection);
    };
    listen(&_sink, &QVideoSink::videoFrameChanged, [this](const QVideoFrame &frame) {
        if (!frame.isValid())
            return;
        if (!canBeShown(frame))
            return failed.dispatch();
        _patience.stop();
        // Where showing one takes longer than the film, the latest is enough, and taps and timers get their turn.
        if (!std::exchange(_frame, frame).isValid())
            _showing = World::current().clock.after(0, [this] {
                const QVideoFrame latest = std::exchange(_frame, {});
                picture.dispatch(latest.toImage());
            });
    });
    listen(&_player, &QMediaPlayer::errorOccurred, [this] { failed.dispatch(); });
    listen(&_player, &QMediaPlayer::mediaStatusChanged, [this](QMediaPlayer::MediaStatus status) {
        if (status == QMediaPlayer::EndOfMedia)
            ended.dispatch();
    });

    if (!QMediaDevices::audioOutputs().isEmpty()) {
        _sound = std::make_unique<QAudioOutput>();
        _sound->setMuted(true);
        _player.setAudioOutput(_sound.get());
    }
    _player.setVideoSink(&_sink);
    _bytes.setData(bytes);
    _bytes.open(QIODevice::ReadOnly);
    _player.setSourceDevice(&_bytes);
    _player.pause();
}

MediaFilm::~MediaFilm() {
    if (_showing)
        _showing->remove();
}

void MediaFilm::playFrom(double milliseconds) {
    // Long enough to hold a picture at any rate.
    constexpr qint64 LAST_PICTURE = 200;
    const qint64 start = std::min(qint64(milliseconds), std::max(_player.duration() - LAST_PICTURE, qint64(0)));
    if (start != _player.position())
        _player.setPosition(start);
    _player.play();
}

void MediaFilm::pause() {
    if (_player.playbackState() == QMediaPlayer::PlayingState) // at its end, pausing would rewind it
        _player.pause();
}

void MediaFilm::setSilent(bool silent) {
    if (_sound)
        _sound->setMuted(silent);
}
