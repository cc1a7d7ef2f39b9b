/*
 * Opens the shop, its playlist pages and its pop-ups, and passes on data that arrives while they
 * show. The four ways into the shop share openShop(), which differs for them just by the tab.
 * Updates go through forward(), which looks at the current screen alone, so an answer that comes
 * after the player has left the page is dropped without error. The playlist page is opened with an
 * id first; its details and songs follow in calls of their own.
 */
#pragma once
#include "ui/popups/FreeCoinsPopUp.h"
#include "ui/popups/VipExtendedPopUp.h"
#include "ui/popups/VipIntroductionPopUp.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/shop/PlaylistInfoScreen.h"
#include "ui/screens/shop/SelectPlaylistRegionScreen.h"
#include "ui/screens/shop/ShopScreen.h"

class ShopScreens : public virtual ScreenManager {
    void showShopScreen() override { openShop(ShopScreen::Tab::PowerUps); }
    void showCashScreen() override { openShop(ShopScreen::Tab::Coins); }
    void showGenreList() override { openShop(ShopScreen::Tab::Playlists); }
    void showVipShop() override { openShop(ShopScreen::Tab::Vip); }
    void openShop(ShopScreen::Tab tab) {
        // A shop that already shows changes its tab, which adds nothing to the history:
        // showCashScreen() on the PowerUps tab just moves to Coins, and "back" still leaves the
        // shop. A shop further down the history is not found by current(), so a new one is
        // stacked.
        if (const auto shop = current<ShopScreen>())
            shop->setTab(tab);
        else
            stackScreen<ShopScreen>(tab);
    }

    void updatePowerUpList(const PowerUpOffers &packs) override { forward(&ShopScreen::refreshPowerUp, packs); }
    void updateGenreList(const GenreList &playlists, const QStringList &,
                         bool shouldAskToStartQuizAfterPurchase) override {
        // The list of strings is not passed on; the screen gets the playlists and the flag.
        forward(&ShopScreen::refreshPlaylist, playlists, shouldAskToStartQuizAfterPurchase);
    }
    // This and the next method switch one flag on the screen. Either does nothing if the shop is
    // not current.
    void showGenreLoadingWheel() override { forward(&ShopScreen::setPlaylistsLoading, true); }
    void removeGenreLoadingWheel() override { forward(&ShopScreen::setPlaylistsLoading, false); }
    void showGenreListAtLocale(const QStringList &locales) override { forward(&ShopScreen::openAtLocale, locales); }
    void showPlaylistRegionScreen() override { stackScreen<SelectPlaylistRegionScreen>(); }

    void showPlaylistInfo(const QString &playlistId, const QString &fromScreen,
                          bool shouldAskToStartQuizAfterPurchase) override {
        stackScreen<PlaylistInfoScreen>(playlistId, fromScreen, shouldAskToStartQuizAfterPurchase);
    }
    void updatePlaylistInfoWithDetails(const std::shared_ptr<Genre> &playlist) override {
        forward(&PlaylistInfoScreen::updateWithPlaylist, playlist);
    }
    void updatePlaylistInfoWithSongs(const MovieList &songs, bool hasReachedEnd) override {
        forward(&PlaylistInfoScreen::updateWithSongs, songs, hasReachedEnd);
    }
    // A shop beneath the playlist's page shows it as it comes back.
    void hasBoughtPlaylist(const std::shared_ptr<Genre> &playlist) override {
        forward(&PlaylistInfoScreen::hasBoughtPlaylist, playlist);
    }

    void showVipIntroduction() override { showPopUp<VipIntroductionPopUp>(); }
    void showVipExtendedPopUp() override { showPopUp<VipExtendedPopUp>(); }
    void showFreeCoinsPopUp() override { showPopUp<FreeCoinsPopUp>(); }
};
