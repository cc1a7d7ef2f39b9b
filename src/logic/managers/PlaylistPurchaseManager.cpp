/*
 * Takes a playlist from the player's wish to its delivery. A popup asks first; a yes hands the
 * order to the shop's purchases, and the answer to it adds the playlist to the user, tells the
 * shop screens and shares the news. The number of the screen at the time of the order travels
 * along, so that the answer can tell whether the player has moved on since.
 */
#include "logic/managers/PlaylistPurchaseManager.h"

#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IShopScreens.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"

void PlaylistPurchaseManager::makePlaylistPurchase(const std::shared_ptr<Genre> &playlist, const QString &from,
                                                   bool shouldAskToStartChallenge) {
    const Purchases &purchases = _game.shopController->purchases;
    // Nothing happens, not even a popup, when the playlist is already ordered or is neither free
    // nor within the player's means.
    if (purchases.isOrdered(*playlist) || !(purchases.isNextPlaylistFree() || purchases.canPay(playlist->price)))
        return;
    // The answer holds its own pointer to the playlist, which keeps it alive while the player
    // decides. The manager is held by a plain pointer and has to outlive the popup.
    _game.currentScreen.showTwoButtonPopup(
        {.title = TranslationManager::getText("PURCHASE_CONFIRM_POPUP_TITLE"),
         .text = replaceFirst(TranslationManager::getText("PURCHASE_CONFIRM_POPUP_BODY"), "{playlist}", playlist->name),
         .onYes = [=, this] { order(*playlist, from, shouldAskToStartChallenge); }});
}

void PlaylistPurchaseManager::order(const Genre &playlist, const QString &from, bool shouldAskToStartChallenge) {
    Purchases &purchases = _game.shopController->purchases;
    // Asked again here, as things may have changed while the popup was open. Request and price
    // both follow this one value, so a free order always has the price 0.
    const bool isFree = purchases.isNextPlaylistFree();
    QJsonObject request{{"playlistId", playlist.id}};
    if (isFree)
        request[Purchases::FREE] = true;
    purchases.add({.request = request,
                   .price = isFree ? 0 : playlist.price,
                   .onBought = [=, this, screen = _game.screenNumber()](const JsonReader &answer) {
                       onBought(answer, screen, shouldAskToStartChallenge);
                   }});
    QJsonObject properties = ShopController::origin("ref", from);
    properties["pack"] = playlist.id;
    properties["coins"] = QString::number(playlist.price);
    _game.trackerManager->logEvent(AnalyticsConstants::BUY_PLAYLIST_EVENT, properties);
    _game.trackerManager->logEvent(AnalyticsConstants::GET_FREE_PLAYLIST_EVENT, {{"pack", playlist.id}});
}

void PlaylistPurchaseManager::onBought(const JsonReader &answer, int screen, bool shouldAskToStartChallenge) {
    GameUser &user = *_game.getUser();
    // Comes before the check of the id, so that the count is brought up to date even when the
    // answer names no playlist.
    answer.update(user.numberOfFreePlaylistsAvailable, "freePlaylists");
    const QString id = answer.text("playlistId");
    if (id.isEmpty())
        return Logger::error("cannot find purchased genre");
    // A reference into the list: an id it doesn't know gets an empty entry, which is filled in
    // place from the answer.
    auto &playlist = _game.offers.allGenreList[id];
    if (!playlist)
        playlist = std::make_shared<Genre>(answer);
    user.addGenre(playlist);
    _game.shopScreens.hasBoughtPlaylist(playlist);
    _game.shareController->shareBoughtPlaylistWithOpenGraph(*playlist);
    _game.shopController->updateGenreList();
    const QString title = TranslationManager::getText("PURCHASE_ITEM_POPUP_TITLE");
    // A player who has moved on gets the news by way of homeNews. On the same screen a popup comes
    // only if a challenge was wanted and there is an opponent.
    if (screen != _game.screenNumber())
        _game.homeNews.tell([=, this, name = playlist->name] {
            _game.currentScreen.showOneButtonPopup({.title = title, .text = name});
        });
    else if (shouldAskToStartChallenge && !_game.quizController->dataOpponent.isEmpty())
        _game.currentScreen.showTwoButtonPopup({.title = title,
                                                .text = TranslationManager::getText("PURCHASE_PLAYLIST_POPUP_BODY"),
                                                .onYes = [=, this] { _game.quizController->startNewQuiz(id); }});
}
