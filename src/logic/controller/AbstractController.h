#pragma once
#include "logic/Failure.h"

class Game;

// The base of all objects that hold the game's flows. `Game` owns one of each; they touch it from their first call on.
class AbstractController {
public:
    explicit AbstractController(Game &game)
        : _game(game) {}
    AbstractController(const AbstractController &) = delete;

    // Reacts to the errors with which any request may end. False for all others, which its caller explains to the
    // player.
    bool handleGenericError(const QString &code, Callback onButton = {}) const;

protected:
    // The end of what the player waited for: it failed, and here is why.
    void tellFailure(const QString &code, const std::vector<Failure> &table) const;

    Game &_game;
};
