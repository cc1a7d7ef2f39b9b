#pragma once
#include "platform/data/JsonReader.h"

#include <memory>

class Game;
class Genre;

// Buys one playlist at a time, with coins or with a free one that the player has been granted: asks, buys, and may
// offer to play it right away.
class PlaylistPurchaseManager {
public:
    explicit PlaylistPurchaseManager(Game &game)
        : _game(game) {}

    void makePlaylistPurchase(const std::shared_ptr<Genre> &playlist, const QString &from,
                              bool shouldAskToStartChallenge);
    // Its purchase is under way.
    bool isOrdered(const Genre &playlist) const;

private:
    struct Purchase {
        std::shared_ptr<Genre> playlist;
        QString from;
        bool shouldAskToStartChallenge;
        int screen; // on which the player buys it
        bool isOrdered = false;
    };
    void askConfirmation(const std::shared_ptr<Purchase> &purchase);
    void buy(const std::shared_ptr<Purchase> &purchase);
    void finish(const Purchase &purchase, const JsonReader &answer);
    void onBought(const Purchase &purchase, const std::shared_ptr<Genre> &playlist);
    void askToStartChallenge(const QString &playlistId);

    Game &_game;
    // Held by whoever will go on with it: the question, then the request. So it ends when they do.
    std::weak_ptr<Purchase> _running;
};
