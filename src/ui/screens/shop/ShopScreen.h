#pragma once
#include "logic/records/Lists.h"
#include "ui/screens/PageScreen.h"

#include <QStringList>

class PlaylistList;

// The shop: four tabs at its foot, and what the chosen one lists. A tap on a tab goes to the shop's controller, which
// brings the list and turns the screen to that tab.
class ShopScreen final : public PageScreen {
public:
    enum class Tab { PowerUps, Coins, Playlists, Vip };

    explicit ShopScreen(Tab tab);

    void setTab(Tab tab);
    void refreshPowerUp(const PowerUpOffers &packs);
    void refreshPlaylist(const GenreList &playlists, bool shouldAskToStartQuizAfterPurchase);
    // The playlists of these regions, once that tab is open.
    void openAtLocale(const QStringList &locales);
    void setPlaylistsLoading(bool isLoading) { _arePlaylistsLoading = isLoading; }

private:
    void arrived() override;
    void refresh() override;
    void departed() override;
    void showTab();
    bool isLoading() const;

    const std::shared_ptr<Clip> _footer;
    NodePtr _loading;
    Tab _tab;
    PowerUpOffers _packs;
    GenreList _playlists;
    std::optional<QStringList> _forcedLocales;
    std::shared_ptr<PlaylistList> _playlistList; // while its tab shows
    bool _arePlaylistsLoading = true, _shouldAskToStartQuizAfterPurchase = false;
    bool _knowsFreeCoins = false; // the player has seen the way to them
};
