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

    // Somebody who could be an opponent.
    QJsonObject summary(const Player &player, const Player &viewer) const;
    // How many of the player's playlists the other one has, too, in percent.
    static int compatibility(const Player &player, const Player &viewer);
    static QJsonObject location(const Player &player);

private:
    static constexpr int BEST_MATCHES = 5;

    // Players whom this one has not met: all, those that are suggested, and the next one in the place of another.
    std::vector<const Player *> strangersTo(const Player &player) const;
    QJsonArray bestMatches(const Player &player) const;
    QJsonValue matchAfter(const QString &formerId, const Player &player) const;
    std::vector<const Playlist *> notOwnedBy(const Player &player) const;

    State &_state;
    const Catalogue &_catalogue;
    const FilmRecords &_films;
};

} // namespace backend
