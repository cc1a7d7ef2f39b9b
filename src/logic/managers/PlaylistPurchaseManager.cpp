#include "logic/managers/PlaylistPurchaseManager.h"

#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/ShopController.h"
#include "logic/Failure.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IShopScreens.h"
#include "logic/server/Errors.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"

void PlaylistPurchaseManager::makePlaylistPurchase(const std::shared_ptr<Genre> &playlist, const QString &from,
                                                   bool shouldAskToStartChallenge) {
    if (!_running.expired())
        return;
    if (_game.getUser()->numberOfFreePlaylistsAvailable > 0 || _game.shopController->checkEnoughCash(playlist->price)) {
        const auto purchase = std::make_shared<Purchase>(
            Purchase{playlist, from, shouldAskToStartChallenge, _game.screenNumber()});
        _running = purchase;
        askConfirmation(purchase);
    }
}

void PlaylistPurchaseManager::askConfirmation(const std::shared_ptr<Purchase> &purchase) {
    _game.currentScreen.showTwoButtonPopup(
        {.title = TranslationManager::getText("PURCHASE_CONFIRM_POPUP_TITLE"),
         .text = replaceFirst(TranslationManager::getText("PURCHASE_CONFIRM_POPUP_BODY"), "{playlist}",
                              purchase->playlist->name),
         .onYes = [this, purchase] { buy(purchase); }});
}

bool PlaylistPurchaseManager::isOrdered(const Genre &playlist) const {
    const auto purchase = _running.lock();
    return purchase && purchase->isOrdered && purchase->playlist->id == playlist.id;
}

void PlaylistPurchaseManager::buy(const std::shared_ptr<Purchase> &purchase) {
    const Genre &playlist = *purchase->playlist;
    const auto findOut = [this, purchase] {
        purchase->isOrdered = false;
        _game.shopController->ordersChanged.dispatch();
        _game.shopController->findOutWhetherBought(
            [this, purchase] { return _game.getUser()->isOwningGenreId(purchase->playlist->id); },
            [this, purchase] { onBought(*purchase, purchase->playlist); }, purchase->screen);
    };
    purchase->isOrdered = true;
    _game.shopController->ordersChanged.dispatch();
    _game.serverCallManager.purchaseGenre(
        _game.getUserId(), playlist.id, _game.getUser()->numberOfFreePlaylistsAvailable > 0,
        [this, purchase](const JsonReader &answer) {
            purchase->isOrdered = false;
            _game.shopController->ordersChanged.dispatch();
            finish(*purchase, answer);
        },
        findOut);
    QJsonObject properties = ShopController::origin("ref", purchase->from);
    properties["pack"] = playlist.id;
    properties["coins"] = QString::number(playlist.price);
    _game.trackerManager->logEvent(AnalyticsConstants::BUY_PLAYLIST_EVENT, properties);
    _game.trackerManager->logEvent(AnalyticsConstants::GET_FREE_PLAYLIST_EVENT, {{"pack", playlist.id}});
}

void PlaylistPurchaseManager::finish(const Purchase &purchase, const JsonReader &answer) {
    if (!answer.has("cash")) {
        const QString title = "PURCHASE_ERROR_POPUP_TITLE", code = answer.text("error");
        Logger::error("Purchase Playlist Error", code);
        _game.tell(purchase.screen, [=, this] {
            showFailure(_game.currentScreen, code,
                        {{{Errors::NOT_ENOUGH_CASH}, title, "PURCHASE_PLAYLIST_TOO_EXPENSIVE_POPUP_BODY"},
                         {{Errors::GENRE_ALREADY_OWNED}, title, "PURCHASE_PLAYLIST_ALREADY_OWNED_POPUP_BODY"},
                         {{}, title, "PURCHASE_ERROR_POPUP_BODY"}});
        });
        return _game.shopController->onPurchaseRefused();
    }
    GameUser &user = *_game.getUser();
    user.setCash(answer.int32("cash"));
    answer.update(user.numberOfFreePlaylistsAvailable, "freePlaylists");
    const QString id = answer.text("playlistId");
    if (id.isEmpty())
        return Logger::error("cannot find purchased genre");
    auto &bought = _game.offers.allGenreList[id];
    if (!bought)
        bought = std::make_shared<Genre>(answer);
    onBought(purchase, bought);
}

void PlaylistPurchaseManager::onBought(const Purchase &purchase, const std::shared_ptr<Genre> &playlist) {
    _game.getUser()->addGenre(playlist);
    _game.shopScreens.hasBoughtPlaylist(playlist);
    _game.shareController->shareBoughtPlaylistWithOpenGraph(*playlist);
    _game.shopController->updateGenreList();
    if (purchase.screen != _game.screenNumber())
        _game.homeNews.tell([this, name = playlist->name] {
            _game.currentScreen.showOneButtonPopup(
                {.title = TranslationManager::getText("PURCHASE_ITEM_POPUP_TITLE"), .text = name});
        });
    else if (purchase.shouldAskToStartChallenge && !_game.quizController->dataOpponent.isEmpty())
        askToStartChallenge(playlist->id);
}

void PlaylistPurchaseManager::askToStartChallenge(const QString &playlistId) {
    _game.currentScreen.showTwoButtonPopup(
        {.title = TranslationManager::getText("PURCHASE_ITEM_POPUP_TITLE"),
         .text = TranslationManager::getText("PURCHASE_PLAYLIST_POPUP_BODY"),
         .onYes = [this, playlistId] { _game.quizController->startNewQuiz(playlistId); }});
}
