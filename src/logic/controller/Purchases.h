#pragma once
#include "logic/controller/AbstractController.h"
#include "platform/data/JsonReader.h"
#include "platform/events/Signal.h"

#include <deque>
#include <memory>

class Genre;
struct PowerUp;

// What the player buys with coins: packs of power-ups, and playlists, which may be free. One after the other, so that
// the last answer knows of all of them.
//
// An order without an answer goes out again as it was: by its `v` the server knows it, buys once, and tells again how
// that has ended. So nothing else has to find out. Orders end with the program; the next data know what came of them.
class Purchases final : public AbstractController {
public:
    explicit Purchases(Game &game);

    // Whether it is ordered. Else the player has too few coins, and is offered more.
    bool buy(const PowerUp &pack);
    // Asks first. Afterwards it may offer to play it right away.
    void buy(const std::shared_ptr<Genre> &playlist, const QString &from, bool shouldAskToStartChallenge);

    // Power-ups in packs of this kind that are on their way.
    int getOrdered(const PowerUp &pack) const;
    bool isOrdered(const Genre &playlist) const;
    bool isNextPlaylistFree() const;
    Signal<> changed;

private:
    struct Order {
        QJsonObject request;
        int price, amount = 0;
        std::shared_ptr<Genre> playlist = {}; // else it is a pack
        bool shouldAskToStartChallenge = false;
        int screen = 0; // on which the player buys it
    };

    bool canPay(int price) const;
    void add(Order order);
    void send(bool isRepeated);
    void finish(const JsonReader &answer, bool isRepeated);
    void onBought(const Order &order, const JsonReader &answer);

    std::deque<Order> _orders;
};
