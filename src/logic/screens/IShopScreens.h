/*
 * Abstract calls by which game logic opens the shop and its playlist pages, and fills them.
 * Opening and filling are separate steps: the show calls carry ids or locales at most, while the
 * update calls bring power-ups, genres, playlist details and songs.
 */
#pragma once
#include "logic/records/Lists.h"

#include <QStringList>

// The shop and the pages of its playlists.
class IShopScreens {
public:
    virtual ~IShopScreens() = default;
    // Each switches a shop that is open to its tab.
    virtual void showShopScreen() = 0;
    virtual void showCashScreen() = 0;
    virtual void showGenreList() = 0;
    virtual void showVipShop() = 0;
    virtual void updatePowerUpList(const PowerUpOffers &powerUps) = 0;
    // Default arguments are bound by the static type at the call, so an override that states
    // others changes nothing for callers that hold this interface.
    virtual void updateGenreList(const GenreList &genres = {}, const QStringList &availableLocales = {},
                                 bool shouldAskToStartQuizAfterPurchase = true) = 0;
    virtual void showGenreLoadingWheel() = 0;
    virtual void removeGenreLoadingWheel() = 0;
    virtual void showGenreListAtLocale(const QStringList &locales) = 0;
    virtual void showPlaylistRegionScreen() = 0;
    virtual void showPlaylistInfo(const QString &genreId, const QString &fromScreen,
                                  bool shouldAskToStartQuizAfterPurchase) = 0;
    virtual void updatePlaylistInfoWithDetails(const std::shared_ptr<Genre> &genre) = 0;
    virtual void updatePlaylistInfoWithSongs(const MovieList &songs, bool hasReachedEnd) = 0;
    virtual void hasBoughtPlaylist(const std::shared_ptr<Genre> &genre) = 0;
    virtual void showVipIntroduction() = 0;
    virtual void showVipExtendedPopUp() = 0;
    virtual void showFreeCoinsPopUp() = 0;
};
