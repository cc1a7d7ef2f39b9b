/*
 * Describes films and playlists as JSON and builds the addresses of their pictures from the ids,
 * so a picture must be named after its id.
 */
#include "game/FilmRecords.h"

namespace backend {

QJsonObject FilmRecords::film(const Film &film) const {
    // A film without actors gives an empty actor, as value does not fail beyond the end. The
    // sample is a bare file name, unlike the picture's full address.
    return {{"id", film.id},
            {"title", film.title},
            {"actor", film.actors.value(0)},
            {"director", film.director},
            {"actors", QJsonArray::fromStringList(film.actors)},
            {"directors", QJsonArray{film.director}},
            {"year", film.year},
            {"sampleUrl", film.id + ".mp4"},
            {"picUrl", _address + "/pictures/films/" + film.id + ".jpg"},
            {"youtubeTrailer", _address + "/watch?v=" + film.id}};
}

QJsonObject FilmRecords::playlist(const Playlist &playlist, const Player &player) const {
    return {{"playlistId", playlist.id},    {"playlistName", playlist.name},          {"price", playlist.price},
            {"createAt", playlist.addedAt}, {"level", player.masteryOf(playlist.id)}, {"picUrl", cover(playlist)}};
}

// The end is cut to the list: from 20, 10 of 25 films are the last 5, and from 25 on there are
// none. The start must not be negative.
QJsonArray FilmRecords::filmsOf(const Playlist &playlist, int from, int count) const {
    QJsonArray films;
    for (int i = from; i < std::min(from + count, int(playlist.films.size())); ++i)
        films << film(*playlist.films[i]);
    return films;
}

QString FilmRecords::cover(const Playlist &playlist) const {
    return _address + "/pictures/playlists/" + playlist.id + ".jpg";
}

} // namespace backend
