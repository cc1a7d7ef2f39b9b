#pragma once
#include "Call.h"
#include "game/FilmRecords.h"

namespace backend {

// Playlists and power-ups for coins.
class Shop {
public:
    Shop(const Catalogue &catalogue, const FilmRecords &films)
        : _catalogue(catalogue)
        , _films(films) {}
    void addTo(Operations &game) const;

private:
    QJsonObject list(const Call &call) const;
    QJsonObject buyPlaylist(const Call &call) const;
    QJsonObject buyPowerUps(const Call &call) const;
    // Free ones for friends who were invited, at four numbers of them.
    static QJsonObject allowFreePlaylist(const Call &call);
    const Playlist &playlistOf(const Call &call) const;

    const Catalogue &_catalogue;
    const FilmRecords &_films;
};

} // namespace backend
