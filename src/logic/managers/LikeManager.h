#pragma once
#include "logic/records/IsLikedSearchResults.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>

class Game;
class Movie;

// The likes of films. The game server keeps them; with a session at the social network they also show there.
class LikeManager {
public:
    using Callback = std::function<void(const IsLikedSearchResults &)>;

    explicit LikeManager(Game &game);

    // Asks which of these films the player and this user like. Forgets the last answer, and who waits for it.
    void isLiked(const std::vector<std::shared_ptr<const Movie>> &movies, const QString &userId);
    // Calls back with the answer once it is there. One can wait; without an answer it waits for ever.
    void isLikedDataReady(Callback callback);

    void like(const std::shared_ptr<const Movie> &movie);
    void unlike(const ILikeableObject &object);

private:
    void tellServer(const QString &id, bool isLiked);

    Game &_game;
    std::map<QString, bool> _underWay; // by film, whether the player likes it by now
    std::optional<IsLikedSearchResults> _results;
    Callback _waiting;
    int _lookUps = 0;
};
