/*
 * Builds the scrolling home page, stacks its parts by their heights and runs the pull that asks
 * for new data. refresh() fills the texts, connects the slots and lays the page out. A pull beyond
 * the threshold changes the state of the panel, and letting go there starts the request. New data
 * comes through refreshPvpList(), which sets flags for onEnterFrame() to work off. A new layout
 * and a new pull state both end in updateScrollingContentRect(), so that the scroll range fits
 * them.
 */
#include "ui/screens/home/PvpListScreen.h"

#include "clips/Clips.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShopController.h"
#include "logic/controller/TutorialController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/sounds/SoundManager.h"
#include "logic/values/VipTimeUIManager.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/screens/home/adTray.h"
#include "ui/screens/home/invitations.h"
#include "ui/widgets/topBanner.h"
#include "ui/widgets/vipStatus.h"
#include "util/UIUtils.h"

namespace {

constexpr double DEFAULT_HEIGHT_FOR_HEADER = 90, MARGIN_LEFT = 17, MARGIN_BOTTOM = 20, GAP = 25;

double bottomOf(const Node &part) {
    return part.y + part.height();
}

void fillStartButton(Clip &button) {
    constexpr double GAP = 20;
    const double width = button.canvas().width();
    Text &label = *button.child<Text>("textfield");
    // Narrowed before the text goes in, which leaves room for the icon: in a button 600 wide the
    // label gets 420, and the two are lined up around 300.
    label.setWidth(width * 0.7);
    fill(button, {{"textfield", "START_GAME_BTN"}});
    lineUp({button.child("icon"), &label}, GAP, width / 2);
}

} // namespace

PvpListScreen::PvpListScreen(const ChallengeList &challenges)
    : _banner(topBanner())
    , _settingsButton(Clips::make("PlayListSettingsButton"))
    , _tray(adTray())
    , _games(std::make_shared<GameList>([this] { _savedScrollPosition.reset(); },
                                        [this] { _savedScrollPosition = _scroller.scrollPosition().y(); }))
    , _vipWarning(Clips::make("VIPExpirationWarning"))
    , _startButton(Clips::make("PlayListGreenButton"))
    , _block(Clips::make("PlayListAssembled"))
    , _friendsButton(Clips::make("PlayListBlueButton"))
    , _shopButton(Clips::make("PlayListOrangeButton"))
    , _quickStartButton(Clips::make("QuickStartOrangeButton"))
    , _pvpStatusArray(challenges) {
    const double scale = UIUtils::widthRatio();
    MobileUIUtils::addCurtainBackground(*this);
    for (const NodePtr &part : {_content, _banner, _settingsButton, _tray})
        add(part);
    _content->scaleX = _content->scaleY = _settingsButton->scaleX = _settingsButton->scaleY = scale;
    _content->y = DEFAULT_HEIGHT_FOR_HEADER * scale;
    _settingsButton->x = 548 * scale;
    _settingsButton->y = 11 * scale;

    _content->add(_pull);
    for (const auto &part : {_startButton, _block, _friendsButton, _shopButton, _vipWarning, _quickStartButton}) {
        part->x = MARGIN_LEFT;
        _content->add(part);
    }
    _block->child("multiActionBar")->add(_carousel);
    _block->child("bestMatchesTop")->visible = false;
    // Read before any layout: the games take the place that the invitation row has in the drawing,
    // and updateLayout() then moves that row below them.
    _games->y = _block->child("playListMiddleFBandTwitter")->y;
    _block->add(_games, 0);
    _games->show(*_pvpStatusArray);
    _scroller.horizontalScrollingEnabled = false;
    setTaps();
}

Callback PvpListScreen::leaving(Callback action) {
    // With the position forgotten, the next refresh() starts at the top. A chat opened from a cell
    // stores the position instead.
    return [this, action = std::move(action)] {
        _savedScrollPosition.reset();
        action();
    };
}

void PvpListScreen::setTaps() {
    const Game &game = Game::instance();
    // The lambdas capture the Game that the reference is bound to, not the local name, so they may
    // run long after this method has returned.
    const Callback start = leaving([&] { game.pvpController->showCreateGameScreen(); });
    _banner->on(Event::CLICK, [this](const Event &tap) {
        if (tap.stagePosition.x() < _settingsButton->x - _settingsButton->width()) // not a miss of that button
            _scroller.scrollToTop(true);
    });
    onTap(*_settingsButton, "", leaving([&] { game.settingsController->showSettingsScreen(); }));
    onTap(*_startButton, "", start);
    onTap(*_block, "createGameBottom", start);
    // Each half is one thing to tap, with its words.
    _block->child("playListMiddleFBandTwitter")->on(Event::CLICK, [](const Event &tap) {
        SoundManager::play(SoundBundler::SoundButtonClick);
        tap.stagePosition.x() < UIUtils::stageWidth() / 2. ? inviteFromFacebook() : inviteFromTwitter();
    });
    onTap(*_friendsButton, "", leaving([&] { game.friendsController->showFriendList(); }));
    onTap(*_shopButton, "", leaving([&] { game.shopController->showCashListScreen(); }));
    onTap(*_vipWarning, "shopButton", leaving([&] { game.shopController->showVipShop("pvpScreen"); }));
    onTap(*_quickStartButton, "", [&] { game.quizController->startQuickGame(); });
}

void PvpListScreen::refresh() {
    fillTexts();
    registerVipShopMobileStatus(_context, *_vipWarning->child<Clip>("vipInfo"));
    showVipPicture();
    _context.add(VipTimeUIManager::instance().statusChanged, [this] { showVipPicture(); });
    _context.frame([this] { onEnterFrame(); });
    _context.add(_scroller.scrollPositionChange, [this] { followPull(); });
    _context.on(UIUtils::stage(), Event::UP, [this] { releasePull(); });

    // Attached while the content has no window yet. shared_from_this() needs a shared_ptr that
    // already owns the screen, so this can't move to the constructor.
    if (!_content->window)
        _scroller.addScrollControll(_content, shared_from_this());
    // The order counts: the layout must know whether the tray takes room, and the scrolling needs
    // the content rectangle that the layout sets.
    updateTrayVisibility();
    updateLayout();
    if (_savedScrollPosition)
        _scroller.scrollTo({0, *_savedScrollPosition});
    else
        _scroller.scrollToTop();
}

void PvpListScreen::fillTexts() {
    _pull->refresh();
    _games->refresh();
    for (Clip *const button : {_startButton.get(), _quickStartButton.get()})
        fillStartButton(*button);
    fill(*_block, {{"createGameBottom.textfield", "START_GAME_BTN"}});
    fill(*_friendsButton, {{"text", "FIND_FRIENDS_BTN"}});
    fill(*_shopButton, {{"textfield", "SHOP_BTN"}});
    fill(*_block, {{"myGamesTop.textfield", "MY_GAMES_TITLE"}});
    fill(*_block->child("playListMiddleFBandTwitter"), {{"inviteTextFB", "INVITE_LABEL"},
                                                        {"descriptionTextFB", "FB_FRIENDS_HEADER"},
                                                        {"inviteTextTwitter", "INVITE_LABEL"},
                                                        {"descriptionTextTwitter", "TWITTER_FOLLOWERS_LABEL"}});
}

// Without the crown once the status is over.
void PvpListScreen::showVipPicture() {
    PlayerPicture user = PlayerPicture::ofUser();
    user.isVip = VipTimeUIManager::instance().isVip();
    user.showIn(*_vipWarning->child<Clip>("picture"));
}

void PvpListScreen::refreshPvpList(const ChallengeList &challenges) {
    _pvpStatusArray = challenges;
    _needsUpdateLayout = _needsPullToRefreshReset = true;
    updateTrayVisibility();
}

// The new list is drawn first, so that the player sees what the updating has brought.
void PvpListScreen::onEnterFrame() {
    // One flag is worked off in a frame. With both set, this frame shows the list and a later one
    // ends the updating, however many calls of refreshPvpList() came before.
    if (std::exchange(_needsUpdateLayout, false)) {
        _games->show(*_pvpStatusArray);
        updateLayout();
    } else if (std::exchange(_needsPullToRefreshReset, false)) {
        setUpdateState(PullToRefresh::PULL_TO_REFRESH);
    }
}

// A beginner without a game sees one button and nothing else.
void PvpListScreen::updateLayout() {
    const bool isBeginner = _games->count() == 0 && Game::instance().tutorialController->isFirstTimeUser();
    // Takes two games or more. With a single one the page ends at the invitation row, without the
    // second start button, the friends and the shop.
    const bool hasSomeGames = _games->count() > 1;
    const auto showIf = [](bool isShown, std::initializer_list<NodePtr> parts) {
        for (const NodePtr &part : parts)
            part->visible = isShown;
    };
    Node &inviteRow = *_block->child("playListMiddleFBandTwitter"),
         &lowerStartButton = *_block->child("createGameBottom");
    showIf(VipTimeUIManager::instance().isVipStatusExpiringSoon(), {_vipWarning});
    showIf(isBeginner, {_quickStartButton});
    showIf(!isBeginner, {_startButton, _block});
    showIf(hasSomeGames, {_friendsButton, _shopButton, lowerStartButton.shared_from_this()});

    // Both begin below the pull panel, at 500 + 30 = 530. A visible warning 100 high then pushes
    // the start button to 530 + 100 + 10 = 640.
    _vipWarning->y = _startButton->y = PullToRefresh::HEIGHT + 30;
    if (_vipWarning->visible)
        _startButton->y = bottomOf(*_vipWarning) + 10;
    _quickStartButton->y = UIUtils::DEFAULT_HEIGHT - _quickStartButton->height() / 2;
    _block->y = bottomOf(*_startButton) + GAP;
    // Each place from here on builds on the one before, so the order must stay. The invitation row
    // and the lower button are children of _block, hence _block->y is added for what follows
    // outside it.
    inviteRow.y = bottomOf(*_games);
    lowerStartButton.y = bottomOf(inviteRow) + lowerStartButton.height() / 2;
    _friendsButton->y = _block->y + bottomOf(lowerStartButton) + GAP;
    _shopButton->y = bottomOf(*_friendsButton) + GAP;
    _bottom = isBeginner     ? bottomOf(*_quickStartButton)
              : hasSomeGames ? bottomOf(*_shopButton)
                             : _block->y + bottomOf(inviteRow);
    updateScrollingContentRect();
}

void PvpListScreen::updateTrayVisibility() {
    const Game &game = Game::instance();
    _tray->visible = game.adManager->hasBanners() && !GameConstants::instance().isPremium && !game.isCurrentUserVip();
}

// The pull panel lies above the reachable top. While the list is updated, its lowest part stays in view.
void PvpListScreen::updateScrollingContentRect() {
    // These are in units of the stage, like the viewport. The content rectangle is in units of the
    // design, hence the division by scaleY below.
    const double header = _content->y, tray = _tray->visible ? adBannerHeight() * UIUtils::widthRatio() : 0;
    const double top =
        PullToRefresh::HEIGHT - (_pull->state() == PullToRefresh::UPDATING_GAMES ? PullToRefresh::VISIBLE_HEIGHT : 0);
    const double height = UIUtils::stageHeight() - header - tray;
    _scroller.setContainerViewport(QRectF(0, header, UIUtils::stageWidth(), height));
    // A short list, too, stays where it is while the panel above it has more to show.
    const double bottom = std::max(_bottom + MARGIN_BOTTOM, PullToRefresh::HEIGHT + height / _content->scaleY);
    _scroller.setContentRect(QRectF(0, top, UIUtils::DEFAULT_WIDTH, bottom - top), true);
}

void PvpListScreen::setUpdateState(PullToRefresh::State state) {
    // followPull() comes here at each change of the scroll position, so an unchanged state leaves
    // the rectangle alone.
    if (_pull->state() == state)
        return;
    _pull->setState(state);
    updateScrollingContentRect();
}

bool PvpListScreen::isPulledFar() const {
    // The top at rest is 500, and a pull is far enough below 500 - 90 = 410: a position of 409
    // counts, 410 doesn't.
    return _scroller.scrollPosition().y() < PullToRefresh::HEIGHT - PullToRefresh::VISIBLE_HEIGHT;
}

void PvpListScreen::followPull() {
    if (_pull->state() != PullToRefresh::UPDATING_GAMES)
        setUpdateState(isPulledFar() ? PullToRefresh::RELEASE_TO_REFRESH : PullToRefresh::PULL_TO_REFRESH);
}

void PvpListScreen::releasePull() {
    // UP is heard on the whole stage, so it also comes after taps and ordinary scrolling, which
    // the second check lets pass. The first keeps another request from starting while the list is
    // being updated.
    if (_pull->state() == PullToRefresh::UPDATING_GAMES || !isPulledFar())
        return;
    setUpdateState(PullToRefresh::UPDATING_GAMES);
    Game::instance().homeRefresh->getUserData(HomeRefresh::PULL);
}

void PvpListScreen::showPullToRefresh() {
    // A reset still pending from earlier data would end the updating in a coming frame, before the
    // new data is there. _needsUpdateLayout stays as it is, so an earlier list that waits is still
    // shown.
    _needsPullToRefreshReset = false;
    _savedScrollPosition.reset();
    setUpdateState(PullToRefresh::UPDATING_GAMES);
}
