#include "logic/controller/ShopController.h"

#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/texts/TranslationManager.h"

namespace {

QJsonObject origin(const QString &member, const QString &from) {
    const QStringList pieces = from.split('-');
    if (pieces.size() < 2 || pieces.first().isEmpty())
        return {{member, from}};
    return {{member, pieces[0]}, {"tracker", pieces[1]}};
}

} // namespace

void ShopController::showShopScreen(const QString &from) {
    _game.trackerManager->logEvent("Open Power Up Shop", {{"from", from}});
    _game.screenManager->showShopScreen();
}

bool ShopController::takePowerUp() {
    if (_game.getUser()->usePowerUp())
        return true;
    _game.screenManager->showTwoButtonPopup({.title = TranslationManager::getText("NOT_ENOUGH_POWER_UP_POPUP_TITLE"),
                                             .text = TranslationManager::getText("NOT_ENOUGH_ITEM_POPUP_BODY"),
                                             .onYes = [this] { showShopScreen(); }});
    return false;
}

void ShopController::showCashListScreen(const QString &from) {
    _game.trackerManager->logEvent("Open Soft Cash Shop", {{"from", from}});
    _game.screenManager->showCashScreen();
}

void ShopController::showGenreList(const QString &from) {
    _game.trackerManager->logEvent("Open Playlist Shop", origin("from", from));
    _game.screenManager->showGenreList();
}

void ShopController::showVipShop(const QString &from) {
    _game.screenManager->showVipShop();
    _game.trackerManager->logEvent("Open VIP Shop", {{"from", from}});
}

void ShopController::showPlaylistInfo(const QString &playlistId, const QString &from,
                                      bool shouldAskToStartQuizAfterPurchase) {
    QJsonObject properties = origin("ref", from);
    properties["playlistId"] = playlistId;
    _game.trackerManager->logEvent("Open Playlist Info", properties);
    _game.screenManager->showPlaylistInfo(playlistId, from, shouldAskToStartQuizAfterPurchase);
}
