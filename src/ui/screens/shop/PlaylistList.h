#pragma once
#include "logic/records/Lists.h"
#include "ui/screens/shop/ShopList.h"
#include "ui/scroll/RowList.h"

class ScrollController;

// All playlists. Above them hangs an awning, which the player can pull down: it leads to free coins.
class PlaylistList final : public ShopList {
public:
    PlaylistList(const GenreList &playlists, bool shouldAskToStartQuizAfterPurchase, ScrollController &scroller);

    // Begins below the awning. Who does not know of that sees it come down for a moment.
    void begin(bool knowsFreeCoins);
    // After a purchase.
    void refresh() { _list->refresh(); }

private:
    void addAwning();
    void addPlaylists(double top, bool shouldAskToStartQuizAfterPurchase);
    void showPlaylist(Clip &row, int entry) const;
    void setFreeCoinsVisible(bool isVisible);
    void followScrolling();
    void arrived() override;

    const GenreList _playlists;
    ScrollController &_scroller;
    const std::shared_ptr<RowList> _list = std::make_shared<RowList>();
    double _bottom = 0;
    bool _freeCoinsVisible = false;
};
