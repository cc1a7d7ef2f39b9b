#pragma once
#include "logic/controller/AbstractController.h"
#include "platform/data/JsonReader.h"
#include "platform/events/Signal.h"

#include <deque>

class Genre;
struct PowerUp;

// What the player has ordered for coins, or as a free playlist: one after the other, so that the last answer knows of
// all of them. Each stays here until the player has what it brings.
//
// An order without an answer goes out again as it was, with the next refresh: by its `v` the server knows it, buys
// once, and tells again how that has ended. So nothing else has to find out. Orders end with the program; the next data
// know what came of them.
class Purchases final : public AbstractController {
public:
    struct Order {
        QJsonObject request; // with a `playlistId` or a `productId`
        int price;
        int amount = 0; // of power-ups
        std::function<void(const JsonReader &answer)> onBought = {};
        int screen = 0; // on which the player buys it
    };

    explicit Purchases(Game &game);

    // Offers more coins, and says false, when the player has too few for this and all that is ordered.
    bool canPay(int price) const;
    void add(Order order);

    // Power-ups in packs of this kind that are on their way.
    int getOrdered(const PowerUp &pack) const;
    bool isOrdered(const Genre &playlist) const;
    bool isNextPlaylistFree() const;
    static constexpr auto FREE = "purchasedWithFreeOffer";
    Signal<> changed;

private:
    // With the count of changes from before it went out first.
    void send(int changes);
    void finish(const JsonReader &answer, int changes);
    // Of the first order, once the player's numbers show what it has brought.
    void end(bool isShown);

    std::deque<Order> _orders;
};
