#pragma once
#include <functional>
#include <map>
#include <QImage>
#include <vector>

class Movie;

// Pictures from addresses. Callers guard their callbacks: a picture may come after their display has gone, and one
// that can't be loaded never comes.
class PictureManager {
public:
    using Callback = std::function<void(const QImage &picture)>;

    // Of people. Kept for the run under a key: one that is there comes at once, and all who wait for the same address
    // share one load.
    static void loadPlayerPicture(const QString &key, const QString &url, Callback callback = {});
    // The address of a picture of the size in which people show. The social network's are small anyway.
    static QString smallEdition(const QString &url);

    // Of a film. Without a callback it is only fetched for later.
    static void loadArtwork(const Movie &movie, Callback callback = {});
    static void resetArtwork();

    // Any other. Nothing is kept.
    static void loadImage(const QString &url, Callback callback);

private:
    static PictureManager &instance();

    std::map<QString, QImage> _players, _artworks;     // by key, by id
    std::map<QString, std::vector<Callback>> _waiting; // by address, while it loads
};
