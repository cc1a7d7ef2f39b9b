#pragma once
#include "game/ChallengeRecords.h"

namespace backend {

// The player's own record with all challenges, and the settings in it. A new week begins when the player first asks.
class PlayerData {
public:
    PlayerData(State &state, const Catalogue &catalogue, const ChallengeRecords &challenges, const FilmRecords &films)
        : _state(state)
        , _catalogue(catalogue)
        , _challenges(challenges)
        , _films(films) {}
    void addTo(Operations &game);

private:
    QJsonObject all(Player &player);
    QJsonObject record(const Player &player) const;
    QJsonObject join(const Call &call);
    // Whether one has ended since the player last asked.
    bool beginWeek(Player &player);

    State &_state;
    const Catalogue &_catalogue;
    const ChallengeRecords &_challenges;
    const FilmRecords &_films;
};

} // namespace backend
