#pragma once
#include "catalogue/Catalogue.h"
#include "state/Player.h"

namespace backend {

// How the game server tells of films and playlists.
class FilmRecords {
public:
    // Their pictures lie beneath the address.
    explicit FilmRecords(QString address)
        : _address(std::move(address)) {}

    QJsonObject film(const Film &film) const;
    QJsonObject playlist(const Playlist &playlist, const Player &player) const;
    // Some of its films, from this one on.
    QJsonArray filmsOf(const Playlist &playlist, int from, int count) const;
    QString cover(const Playlist &playlist) const;
    // The game appends the size that it wants to such an address, as "&width=70".
    QString portrait(const Rival &rival) const { return _address + "/pictures/players/" + rival.id + ".jpg?square=1"; }

private:
    const QString _address;
};

} // namespace backend
