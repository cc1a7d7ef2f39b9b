#pragma once
#include "Call.h"
#include "game/FilmRecords.h"

namespace backend {

// What the game shows between quizzes: playlists to buy, good opponents, questions about the game.
class Offers {
public:
    Offers(State &state, const Catalogue &catalogue, const FilmRecords &films)
        : _state(state)
        , _catalogue(catalogue)
        , _films(films) {}
    void addTo(Operations &game);

private:
    // Players whom this one has not met.
    QJsonArray bestMatches(const Player &player) const;
    QJsonObject summary(const Player &player, const Player &viewer) const;
    std::vector<const Playlist *> notOwnedBy(const Player &player) const;

    State &_state;
    const Catalogue &_catalogue;
    const FilmRecords &_films;
};

} // namespace backend
