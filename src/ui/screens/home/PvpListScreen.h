#pragma once
#include "logic/Popups.h"
#include "logic/records/Lists.h"
#include "ui/screens/home/Carousel.h"
#include "ui/screens/home/GameList.h"
#include "ui/screens/home/PullToRefresh.h"
#include "ui/screens/Screen.h"
#include "ui/scroll/ScrollController.h"

// The home list: the games of the player, and every way to a new one.
class PvpListScreen final : public Screen {
public:
    explicit PvpListScreen(const ChallengeList &challenges);

    Kind kind() const override { return Kind::Home; }

    // New data ends the updating, too.
    void refreshPvpList(const ChallengeList &challenges);
    // The challenges are the same, but something that their cells tell has changed.
    void refreshCells() { _games->refresh(); }
    void refreshCrossPromoCount(int count) { _carousel->refreshCrossPromoCount(count); }
    void updateTrayVisibility();
    // New data has been asked for.
    void showPullToRefresh();

private:
    void refresh() override;
    void fillTexts();
    void showVipPicture();
    void setTaps();
    // What a tap does that leads away, and not just for a moment.
    Callback leaving(Callback action);

    void updateLayout();
    void updateScrollingContentRect();
    void onEnterFrame();

    void setUpdateState(PullToRefresh::State state);
    void followPull();
    void releasePull();
    bool isPulledFar() const;

    const NodePtr _banner, _settingsButton;
    const NodePtr _tray; // of the advertisements
    ScrollController _scroller;

    // All that scrolls, in units of the design
    const NodePtr _content = std::make_shared<Node>();
    const std::shared_ptr<PullToRefresh> _pull = std::make_shared<PullToRefresh>();
    const std::shared_ptr<Carousel> _carousel = std::make_shared<Carousel>();
    const std::shared_ptr<GameList> _games;
    const std::shared_ptr<Clip> _vipWarning, _startButton, _block, _friendsButton, _shopButton, _quickStartButton;
    double _bottom = 0;

    ChallengeList _pvpStatusArray;
    bool _needsUpdateLayout = false, _needsPullToRefreshReset = false; // in a frame to come
    std::optional<double> _savedScrollPosition;                        // to which the player comes back
};
