/*
 * Sends orders to the server one at a time and keeps each in a queue until its effect shows in the
 * player's figures. add() appends and starts sending if the queue was empty; send() works on the
 * front order, finish() reads the answer, and end() removes the order and sends the next.
 * Refreshes of the home data drive the waiting: for coins not yet known to the server, for a retry
 * and for new figures.
 */
#include "logic/controller/Purchases.h"

#include "logic/controller/HomeRefresh.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/records/PowerUp.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/server/Errors.h"

Purchases::Purchases(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] { _orders.clear(); });
}

// Adds the prices of all waiting orders first: with 100 already ordered, a price of 50 is checked
// as 150.
bool Purchases::canPay(int price) const {
    for (const Order &order : _orders)
        price += order.price;
    return _game.shopController->checkEnoughCash(price);
}

int Purchases::getOrdered(const PowerUp &pack) const {
    int amount = 0;
    for (const Order &order : _orders)
        if (order.request["productId"] == pack.productId)
            amount += order.amount;
    return amount;
}

bool Purchases::isOrdered(const Genre &playlist) const {
    return std::ranges::any_of(_orders, [&](const Order &order) { return order.request["playlistId"] == playlist.id; });
}

// Waiting free orders use up the offer: with two available and two ordered, the next one has to be
// paid for.
bool Purchases::isNextPlaylistFree() const {
    return _game.getUser()->numberOfFreePlaylistsAvailable >
           std::ranges::count_if(_orders, [](const Order &order) { return order.request.contains(FREE); });
}

void Purchases::add(Order order) {
    order.request["userId"] = _game.getUserId();
    order.request["v"] = _game.serverCallManager.newStamp();
    order.screen = _game.screenNumber();
    _orders.push_back(std::move(order));
    changed.dispatch();
    // Only an order that finds the queue empty goes out now; the others are sent by end().
    if (_orders.size() == 1)
        send(_game.serverCallManager.changes());
    // What waits for a refresh goes out with this one: a result that pays, or an earlier order.
    if (_orders.size() > 1 || !_game.getUser()->unsentResults.isEmpty())
        _game.homeRefresh->getUserData(HomeRefresh::CHANGE);
}

void Purchases::send(int changes) {
    const GameUser &user = *_game.getUser();
    const QJsonObject &request = _orders.front().request;
    const int price = _orders.front().price;
    // With 80 coins at the server, 120 here and a price of 100, the order waits for the refresh
    // and is then checked anew.
    if (price > user.cashAtServer() && price <= user.cash()) { // the result that pays for it goes first
        _game.ofPlayer.addOnce(_game.homeRefresh->ended, [=, this](bool) { send(changes); });
        return;
    }
    const auto buy =
        request.contains("playlistId") ? &ServerCallManager::purchaseGenre : &ServerCallManager::purchasePowerUp;
    (_game.serverCallManager.*buy)(
        request, [=, this](const JsonReader &answer) { finish(answer, changes); },
        [=, this] {
            // The order stays at the front, so the retry carries the same request.
            _game.ofPlayer.addOnce(_game.homeRefresh->begun, [=, this] { send(changes); });
            if (_orders.front().screen == _game.screenNumber())
                showFailure(_game.currentScreen, {},
                            {{{}, "CONNECTION_ERROR_POPUP_TITLE", "PURCHASE_STAYS_POPUP_BODY"}});
        });
}

void Purchases::finish(const JsonReader &answer, int changes) {
    const Order order = _orders.front();
    if (answer.has("cash")) {
        if (order.onBought)
            order.onBought(answer);
        const bool isShown = _game.homeRefresh->takeFigures(answer, changes);
        return end(isShown || order.price == 0); // which leaves the figures as they are
    }
    const QString code = answer.text("error");
    Logger::error("Purchase Error", code);
    // For power-ups the code is left out, so they get the general text and not one about
    // playlists.
    _game.tell(order.screen, [this, why = order.request.contains("playlistId") ? code : QString()] {
        constexpr auto TITLE = "PURCHASE_ERROR_POPUP_TITLE";
        showFailure(_game.currentScreen, why,
                    {{{Errors::NOT_ENOUGH_CASH}, TITLE, "PURCHASE_PLAYLIST_TOO_EXPENSIVE_POPUP_BODY"},
                     {{Errors::GENRE_ALREADY_OWNED}, TITLE, "PURCHASE_PLAYLIST_ALREADY_OWNED_POPUP_BODY"},
                     {{}, TITLE, "PURCHASE_ERROR_POPUP_BODY"}});
    });
    end(true);
    _game.homeRefresh->getUserData(HomeRefresh::REFUSED_PURCHASE);
}

void Purchases::end(bool isShown) {
    // A lone order waits through further refreshes until one brings data.
    if (!isShown) {
        // Without new data the answer to the next order brings the figures of both.
        _game.ofPlayer.addOnce(_game.homeRefresh->ended, [this](bool hasData) { end(hasData || _orders.size() > 1); });
        return;
    }
    _orders.pop_front();
    changed.dispatch();
    if (!_orders.empty())
        send(_game.serverCallManager.changes());
}
