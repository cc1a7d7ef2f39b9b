/*
 * Loads pictures by address and hands them to callbacks. Those of people and films are put on
 * white and kept in the instance of the current World; others are passed on as they come. People
 * are kept by key but waited for by address: the first caller starts the load, later ones only
 * join the queue, and the queue is emptied whether the load succeeds or fails.
 */
#include "logic/pictures/PictureManager.h"

#include "logic/Logger.h"
#include "logic/publicAddress.h"
#include "logic/records/Movie.h"
#include "platform/net/Picture.h"
#include "platform/World.h"

#include <QPainter>

namespace {

constexpr int SIDE_OF_PLAYER = 256; // in the largest place on the largest screen

void load(
    const QString &url, const PictureManager::Callback &callback, int enough = AS_IT_IS,
    const std::function<void()> &onFailure = [] {}) {
    // Copies all it uses, since the picture may come after this function has returned. A failure
    // is logged and never reaches the callback.
    const auto take = [=](const QImage &picture, const QString &failure) {
        if (!picture.isNull())
            return callback(picture);
        Logger::warn("PictureManager", failure + " - " + url);
        onFailure();
    };
    loadPicture(url, take, enough);
}

// The new image has no alpha channel and starts with undefined pixels, so it must be filled before
// a picture with transparent parts is drawn on it.
QImage onWhite(const QImage &picture) {
    QImage opaque(picture.size(), QImage::Format_RGB32);
    opaque.fill(Qt::white);
    QPainter(&opaque).drawImage(0, 0, picture);
    return opaque;
}

} // namespace

PictureManager &PictureManager::instance() {
    return World::current().get<PictureManager>();
}

void PictureManager::loadPlayerPicture(const QString &key, const QString &url, Callback callback) {
    if (key.isEmpty() || url.isEmpty())
        return Logger::warn("[PictureManager] loadPlayerPicture",
                            key.isEmpty() ? "no user id supplied" : "no picture url supplied");
    PictureManager &self = instance();
    if (const auto known = self._players.find(key); known != self._players.end()) {
        if (callback)
            callback(known->second);
        return;
    }
    // Has to be read before the next line, which creates the entry. The entry marks the address as
    // loading even when there is no callback to put in it.
    const bool isLoading = self._waiting.contains(url);
    auto &waiting = self._waiting[url];
    if (callback)
        waiting.push_back(std::move(callback));
    if (isLoading)
        return;
    const auto takeWaiting = [&self, url] {
        // The queue is taken out and its entry erased before any callback runs, so one that asks
        // for pictures again can't disturb the loop. After a failure the callbacks are simply
        // dropped, and the next request loads anew.
        auto callbacks = std::move(self._waiting[url]);
        self._waiting.erase(url);
        return callbacks;
    };
    load(
        url,
        [&self, key, takeWaiting](const QImage &loaded) {
            const QImage picture = self._players[key] = onWhite(loaded);
            for (const Callback &call : takeWaiting())
                call(picture);
        },
        SIDE_OF_PLAYER, takeWaiting);
}

void PictureManager::loadArtwork(const Movie &movie, Callback callback) {
    const QString url = movie.getPictureUrl();
    if (!url.contains("http"))
        return Logger::warn("[PictureManager]", "No artwork specified");
    PictureManager &self = instance();
    const auto known = self._artworks.find(movie.id);
    if (callback && known != self._artworks.end())
        return callback(known->second);
    // Takes a copy of the id, as the movie may be gone when the picture arrives.
    load(url, [&self, id = movie.id, callback = std::move(callback)](const QImage &loaded) {
        const QImage picture = self._artworks[id] = onWhite(loaded);
        if (callback)
            callback(picture);
    });
}

QString PictureManager::smallEdition(const QString &url) {
    if (url.isEmpty() || url.contains("facebook"))
        return url;
    // "a.png" becomes "a.png?width=70&height=70", and "a.png?v=2" becomes
    // "a.png?v=2&width=70&height=70".
    return url + (url.contains('?') ? '&' : '?') + "width=70&height=70";
}

void PictureManager::resetArtwork() {
    instance()._artworks.clear();
}

void PictureManager::loadImage(const QString &url, Callback callback) {
    if (url.isEmpty())
        return Logger::warn("PictureManager", "no imageUrl specified");
    load(publicAddress(url), callback);
}
