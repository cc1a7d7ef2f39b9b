#include "platform/media/VideoBridge.h"

#include "platform/media/MediaFilm.h"
#include "platform/media/SteppedFilm.h"
#include "platform/net/HttpTransport.h"
#include "platform/World.h"

#include <cmath>

VideoBridge &VideoBridge::instance() {
    return World::current().get<VideoBridge>();
}

VideoBridge::VideoBridge() {
    _view->visible = false;
    _view->takesTouches = false;
    // Otherwise the display would stand still while the device gets ready for its first film.
    if (World::current().clock.mode() == Clock::Mode::Real)
        const QVideoSink early;
}

void VideoBridge::setPlace(const QRectF &place) {
    _place = place;
    showPicture(_view->picture());
}

void VideoBridge::setShown(bool shown) {
    _view->visible = shown;
    if (_film)
        _film->setSilent(!shown);
}

void VideoBridge::showPicture(const QImage &picture) {
    const QSizeF size = QSizeF(picture.size()).scaled(_place.size(), Qt::KeepAspectRatio);
    _view->setPicture(picture, size);
    _view->x = _place.center().x() - size.width() / 2;
    _view->y = _place.center().y() - size.height() / 2;
}

void VideoBridge::buffer(const QList<QUrl> &addresses) {
    constexpr double LONGEST_SILENCE = 60'000; // then the clip was lost on its way, and is asked for once more
    release();
    _clips.resize(addresses.size());
    for (int clip = 0; clip < addresses.size(); ++clip) {
        HttpRequest request{.url = addresses[clip],
                            .idleTimeout = LONGEST_SILENCE,
                            .longestAnswer = INFINITY,
                            .repeatIf = HttpRequest::hasFailed};
        _downloads.push_back(HttpTransport::instance().send(std::move(request), [=, this](HttpAnswer answer) {
            if (!answer.succeeded())
                return fail(clip);
            _clips[clip] = answer.body;
            loaded.dispatch(clip);
        }));
    }
}

void VideoBridge::release() {
    for (const SlotPtr &download : std::exchange(_downloads, {}))
        download->remove();
    _clips.clear();
    _film.reset();
    _open = -1;
    showPicture({});
}

void VideoBridge::prepare(int clip) {
    open(clip);
    _preparing = true;
}

void VideoBridge::resume(int clip, double milliseconds) {
    if (_open != clip)
        open(clip);
    _film->playFrom(milliseconds);
}

void VideoBridge::pause(int clip) {
    if (_film && _open == clip)
        _film->pause();
}

void VideoBridge::open(int clip) {
    showPicture({});
    _open = clip;
    _preparing = false;
    const QByteArray bytes = _clips.value(clip);
    if (World::current().clock.mode() == Clock::Mode::Real)
        _film = std::make_shared<MediaFilm>(bytes);
    else
        _film = std::make_shared<SteppedFilm>(bytes);
    _film->setSilent(!_view->visible);
    _film->picture.add([this](const QImage &picture) {
        showPicture(picture);
        // Films have a beat of their own. If they waited for that of the display, some pictures would be skipped.
        World::current().frames.draw.dispatch();
        if (std::exchange(_preparing, false))
            later([this] { ready.dispatch(_open); });
    });
    _film->ended.add([this] { later([this] { finished.dispatch(_open); }); });
    _film->failed.add([this] { later([this] { fail(_open); }); });
}

// Who hears of a film may open another one, so its own signals have to be over by then.
template <class F> void VideoBridge::later(F callback) {
    World::current().clock.after(0, [callback, film = std::weak_ptr(_film)] {
        if (!film.expired())
            callback();
    });
}

void VideoBridge::fail(int clip) {
    release();
    failed.dispatch(clip);
}
