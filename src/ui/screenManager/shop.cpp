/*
 * Opens the shop at a given tab, opens the playlist pages, and passes on data that arrives for
 * them. The ways into the shop meet in openShop(), so that a shop on display is reused. Updates go
 * to the current screen if it is of the right class and are otherwise dropped, so the page has to
 * be open before its data comes.
 */
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/shop/PlaylistInfoScreen.h"
#include "ui/screens/shop/SelectPlaylistRegionScreen.h"
#include "ui/screens/shop/ShopScreen.h"

namespace {

void openShop(ScreenManager &screens, ShopScreen::Tab tab) {
    // Looks at the current screen alone. Going from PowerUps to Coins changes the tab and leaves
    // the history as it is; from a screen of another class a new shop is stacked, even if one lies
    // further down. As a free function this relies on current() and stackScreen() being public.
    if (const auto shop = screens.current<ShopScreen>())
        shop->setTab(tab);
    else
        screens.stackScreen<ShopScreen>(tab);
}

} // namespace

void ScreenManager::showShopScreen() {
    openShop(*this, ShopScreen::Tab::PowerUps);
}
void ScreenManager::showCashScreen() {
    openShop(*this, ShopScreen::Tab::Coins);
}
void ScreenManager::showGenreList() {
    openShop(*this, ShopScreen::Tab::Playlists);
}
void ScreenManager::showVipShop() {
    openShop(*this, ShopScreen::Tab::Vip);
}

void ScreenManager::updatePowerUpList(const PowerUpOffers &packs) {
    forward(&ShopScreen::refreshPowerUp, packs);
}
void ScreenManager::updateGenreList(const GenreList &playlists, const QStringList &availableLocales,
                                    bool shouldAskToStartQuizAfterPurchase) {
    forward(&ShopScreen::refreshPlaylist, playlists, shouldAskToStartQuizAfterPurchase);
}
void ScreenManager::showGenreLoadingWheel() {
    // Sets the same flag that removeGenreLoadingWheel() clears. If the shop is left in between,
    // the second call finds no shop and does nothing.
    forward(&ShopScreen::setPlaylistsLoading, true);
}
void ScreenManager::removeGenreLoadingWheel() {
    forward(&ShopScreen::setPlaylistsLoading, false);
}

void ScreenManager::showGenreListAtLocale(const QStringList &locales) {
    // This goes through the shop controller and not straight to the screen, so forward() cannot do
    // the check; the test keeps the call to times when the shop shows.
    if (current<ShopScreen>())
        Game::instance().shopController->openAtLocale(locales);
}
void ScreenManager::showPlaylistRegionScreen() {
    stackScreen<SelectPlaylistRegionScreen>();
}

void ScreenManager::showPlaylistInfo(const QString &playlistId, const QString &fromScreen,
                                     bool shouldAskToStartQuizAfterPurchase) {
    // The page starts from the id. Its details and songs follow through the two methods below,
    // which count on this page still being current.
    stackScreen<PlaylistInfoScreen>(playlistId, fromScreen, shouldAskToStartQuizAfterPurchase);
}
void ScreenManager::updatePlaylistInfoWithDetails(const std::shared_ptr<Genre> &playlist) {
    forward(&PlaylistInfoScreen::updateWithPlaylist, playlist);
}
void ScreenManager::updatePlaylistInfoWithSongs(const MovieList &songs, bool hasReachedEnd) {
    forward(&PlaylistInfoScreen::updateWithSongs, songs, hasReachedEnd);
}
// A shop beneath the playlist's page shows it as it comes back.
void ScreenManager::hasBoughtPlaylist(const std::shared_ptr<Genre> &playlist) {
    // Reaches the playlist's page alone; a shop beneath is not current and gets no call here.
    forward(&PlaylistInfoScreen::hasBoughtPlaylist, playlist);
}
