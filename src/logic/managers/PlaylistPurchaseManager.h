#pragma once
#include "platform/data/JsonReader.h"

#include <memory>

class Game;
class Genre;

// The dialogue around a playlist that the player buys: a question before the order, and afterwards perhaps the offer to
// play it right away.
class PlaylistPurchaseManager {
public:
    explicit PlaylistPurchaseManager(Game &game)
        : _game(game) {}

    void makePlaylistPurchase(const std::shared_ptr<Genre> &playlist, const QString &from,
                              bool shouldAskToStartChallenge);

private:
    void order(const Genre &playlist, const QString &from, bool shouldAskToStartChallenge);
    void onBought(const JsonReader &answer, int screen, bool shouldAskToStartChallenge);

    Game &_game;
};
