#include "logic/controller/Purchases.h"

#include "logic/controller/HomeRefresh.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/ShopController.h"
#include "logic/Failure.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/PowerUp.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IShopScreens.h"
#include "logic/server/Errors.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"

namespace {

constexpr auto FREE = "purchasedWithFreeOffer";

} // namespace

Purchases::Purchases(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] { _orders.clear(); });
}

bool Purchases::canPay(int price) const {
    for (const Order &order : _orders)
        price += order.price;
    return _game.shopController->checkEnoughCash(price);
}

bool Purchases::buy(const PowerUp &pack) {
    if (!canPay(pack.price))
        return false;
    add({.request = {{"productId", pack.productId}}, .price = pack.price, .amount = pack.amount});
    _game.trackerManager->logEvent(AnalyticsConstants::BUY_POWER_UP_EVENT,
                                   {{"pack", pack.productId}, {"coins", QString::number(pack.price)}});
    return true;
}

void Purchases::buy(const std::shared_ptr<Genre> &playlist, const QString &from, bool shouldAskToStartChallenge) {
    if (isOrdered(*playlist) || !(isNextPlaylistFree() || canPay(playlist->price)))
        return;
    const auto order = [=, this] {
        QJsonObject request{{"playlistId", playlist->id}};
        if (isNextPlaylistFree())
            request[FREE] = true;
        add({.request = request,
             .price = isNextPlaylistFree() ? 0 : playlist->price,
             .playlist = playlist,
             .shouldAskToStartChallenge = shouldAskToStartChallenge});
        QJsonObject properties = ShopController::origin("ref", from);
        properties["pack"] = playlist->id;
        properties["coins"] = QString::number(playlist->price);
        _game.trackerManager->logEvent(AnalyticsConstants::BUY_PLAYLIST_EVENT, properties);
        _game.trackerManager->logEvent(AnalyticsConstants::GET_FREE_PLAYLIST_EVENT, {{"pack", playlist->id}});
    };
    _game.currentScreen.showTwoButtonPopup(
        {.title = TranslationManager::getText("PURCHASE_CONFIRM_POPUP_TITLE"),
         .text = replaceFirst(TranslationManager::getText("PURCHASE_CONFIRM_POPUP_BODY"), "{playlist}", playlist->name),
         .onYes = order});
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
    if (_orders.size() == 1)
        send(false);
}

void Purchases::send(bool isRepeated) {
    constexpr double PAUSE = 5000; // milliseconds
    const auto repeat = [=, this] {
        if (!isRepeated) {
            _game.ofPlayer.after(PAUSE, [this] { send(true); });
            return;
        }
        _game.ofPlayer.addOnce(_game.homeRefresh->ended, [this](bool) { send(true); });
        if (_orders.front().screen == _game.screenNumber())
            _game.serverCallManager.tellPlayer();
    };
    const auto buy = _orders.front().playlist ? &ServerCallManager::purchaseGenre : &ServerCallManager::purchasePowerUp;
    (_game.serverCallManager.*buy)(
        _orders.front().request, [=, this](const JsonReader &answer) { finish(answer, isRepeated); }, repeat);
}

void Purchases::finish(const JsonReader &answer, bool isRepeated) {
    const Order order = std::move(_orders.front());
    _orders.pop_front();
    const bool isBought = answer.has("cash");
    if (isBought) {
        onBought(order, answer);
    } else {
        const QString title = "PURCHASE_ERROR_POPUP_TITLE", code = answer.text("error");
        Logger::error("Purchase Error", code);
        std::vector<Failure> failures{{{}, title, "PURCHASE_ERROR_POPUP_BODY"}};
        if (order.playlist)
            failures = {{{Errors::NOT_ENOUGH_CASH}, title, "PURCHASE_PLAYLIST_TOO_EXPENSIVE_POPUP_BODY"},
                        {{Errors::GENRE_ALREADY_OWNED}, title, "PURCHASE_PLAYLIST_ALREADY_OWNED_POPUP_BODY"},
                        failures.front()};
        _game.tell(order.screen, [=, this] { showFailure(_game.currentScreen, code, failures); });
    }
    changed.dispatch();
    if (!isBought || isRepeated) // the server has counted otherwise, or its figures are from the first time
        _game.homeRefresh->getUserData(HomeRefresh::CHANGE);
    if (!_orders.empty())
        send(false);
}

void Purchases::onBought(const Order &order, const JsonReader &answer) {
    GameUser &user = *_game.getUser();
    user.setCash(answer.int32("cash"));
    if (answer.has("powerup"))
        user.setPowerups(answer.int32("powerup"));
    answer.update(user.numberOfFreePlaylistsAvailable, "freePlaylists");
    if (!order.playlist)
        return;
    auto &playlist = _game.offers.allGenreList[order.playlist->id];
    if (!playlist)
        playlist = std::make_shared<Genre>(answer);
    user.addGenre(playlist);
    _game.shopScreens.hasBoughtPlaylist(playlist);
    _game.shareController->shareBoughtPlaylistWithOpenGraph(*playlist);
    _game.shopController->updateGenreList();
    const QString title = TranslationManager::getText("PURCHASE_ITEM_POPUP_TITLE");
    if (order.screen != _game.screenNumber())
        _game.homeNews.tell([=, this, name = playlist->name] {
            _game.currentScreen.showOneButtonPopup({.title = title, .text = name});
        });
    else if (order.shouldAskToStartChallenge && !_game.quizController->dataOpponent.isEmpty())
        _game.currentScreen.showTwoButtonPopup(
            {.title = title,
             .text = TranslationManager::getText("PURCHASE_PLAYLIST_POPUP_BODY"),
             .onYes = [this, id = playlist->id] { _game.quizController->startNewQuiz(id); }});
}
