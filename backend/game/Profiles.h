/*
 * Declares the class that builds player profiles from the shared state, which it borrows and
 * doesn't own.
 */
#pragma once
#include "game/Offers.h"
#include "game/Rivals.h"

namespace backend {

// Who the players are, by what they have played.
class Profiles {
public:
    Profiles(State &state, const Catalogue &catalogue, const FilmRecords &films, const Achievements &achievements,
             const Offers &offers, Rivals &rivals)
        : _state(state)
        , _catalogue(catalogue)
        , _films(films)
        , _achievements(achievements)
        , _offers(offers)
        , _rivals(rivals) {}
    void addTo(Operations &game);

private:
    QJsonObject profile(const Player &player, const Player &viewer);
    std::vector<const Player *> opponentsOf(const Player &player) const;
    Player &meant(const Call &call);

    // The handlers of addTo() keep a pointer to this object, so it and all that it refers to must
    // outlive them.
    State &_state;
    const Catalogue &_catalogue;
    const FilmRecords &_films;
    const Achievements &_achievements;
    const Offers &_offers;
    // Not const, because looking at a profile can make the rivals play.
    Rivals &_rivals;
};

} // namespace backend
