/*
 * Lays out the playlists below an awning that leads to free coins, and decides how far up the
 * player can scroll. The constructor places everything from top to bottom and notes where it ends;
 * begin() then sets the first position, and must come after that. From there followScrolling()
 * watches the position, and setFreeCoinsVisible() moves the upper limit of the scroll area between
 * two values.
 */
#include "ui/screens/shop/PlaylistList.h"

#include "clips/MasteryMeter.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/records/Genre.h"
#include "logic/records/MasteryManager.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/screens/shop/offer.h"
#include "ui/scroll/ScrollController.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

namespace {

constexpr double AWNING_HEIGHT = 325, FREE_COINS_PULL_DOWN_HEIGHT = 85; // all of it, and what shows of it
constexpr double FREE_COINS_TIMER_DURATION = 3000;
constexpr double SPACE_BELOW = 50;

} // namespace

PlaylistList::PlaylistList(const GenreList &playlists, bool shouldAskToStartQuizAfterPurchase,
                           ScrollController &scroller)
    : _playlists(playlists)
    , _scroller(scroller) {
    addAwning();
    const auto balance = addBalance({20, AWNING_HEIGHT + MARGIN});
    if (!playlists->empty())
        addPlaylists(balance->bounds(this).bottom() + 20, shouldAskToStartQuizAfterPurchase);
    // Measured once everything is in place; each later scroll area ends here.
    _bottom = bounds().bottom() + SPACE_BELOW;
}

void PlaylistList::addAwning() {
    constexpr double COINS_WIDTH = 84; // with the gap
    const auto awning = add("EarnFreeCoinsPullDown", {0, 0});
    awning->visible = hasFreeCoins();
    fill(*awning, {{"textField", "EARN_FREE_COINS"}});
    auto &text = *awning->child<Text>("textField");
    Node &coins = *awning->child("coins");
    // Centres the coins and the text as one group: on a width of 640, a text 216 wide puts the
    // coins at 170 and itself at 254. The text must be filled in before it is measured.
    coins.x = (UIUtils::DEFAULT_WIDTH - COINS_WIDTH - text.textWidth()) / 2;
    text.x = coins.x + COINS_WIDTH;
    onTap(*awning, "", [] { Game::instance().shopController->showFreeCoins("Playlist Shop"); });
}

void PlaylistList::addPlaylists(double top, bool shouldAskToStartQuizAfterPurchase) {
    _list->show({.count = int(_playlists->size()),
                 .drawing = "GenreItem",
                 .fill = [this](Clip &row, int entry) { showPlaylist(row, entry); },
                 .taps = {{"", [this, shouldAskToStartQuizAfterPurchase](int entry) {
                               Game::instance().shopController->showPlaylistInfo(
                                   _playlists->at(size_t(entry))->id, "shop", shouldAskToStartQuizAfterPurchase);
                           }}}});
    MobileUIUtils::addInPanel(*this, _list, top);
    // Goes below whatever is there, so the panel with the playlists has to be added first.
    const auto mastery =
        add("PlaylistMasteryInformation", {(UIUtils::DEFAULT_WIDTH - 606) / 2., bounds().bottom() + 20});
    fill(*mastery, {{"titleTextfield", "MASTERY_TITLE"}, {"contentTextfield", "MASTERY_MOVIE_TOOLTIP_TEXT"}});
}

void PlaylistList::showPlaylist(Clip &row, int entry) const {
    const Genre &playlist = *_playlists->at(size_t(entry));
    writeName(row, "genre", playlist.name);
    fill(row, {{"newTextfield", "NEW_LABEL"}});
    row.child("newTextfield")->visible = playlist.createdAt > 0;
    // Parts two rows, so the last one has none.
    row.child("line")->visible = entry + 1 < int(_playlists->size());
    const MasteryItem mastery = MasteryManager::getMasteryFromXp(playlist.user_xp);
    row.child<MasteryMeter>("stars")->setLevelAndCompletion(mastery.level, mastery.completion);

    showOffer(row, "priceButton", playlist);
}

// Both connections belong to the context, which is renewed on departure, so they are made again at
// each arrival.
void PlaylistList::arrived() {
    ShopList::arrived();
    _context.add(_scroller.scrollPositionChange, [this] { followScrolling(); });
    _context.add(Game::instance().shopController->purchases.changed, [this] { _list->refresh(); });
}

void PlaylistList::begin(bool knowsFreeCoins) {
    // Puts the awning just above the visible part, whether or not it can be pulled down.
    _scroller.scrollTo({0, AWNING_HEIGHT});
    setFreeCoinsVisible(hasFreeCoins());
    // Where free coins exist but the player knows of them, or no playlists are there yet, the
    // strip stays within reach but is not shown off. In the other case the list goes to the top
    // and the strip is withdrawn after 3000.
    if (!hasFreeCoins() || knowsFreeCoins || _playlists->empty())
        return;
    _scroller.scrollToTop(true);
    _context.after(FREE_COINS_TIMER_DURATION, [this] { setFreeCoinsVisible(false); });
}

// The scroll area begins at 325 without the strip and at 240 with it. The height shrinks or grows
// to match, so the lower end stays where it is.
void PlaylistList::setFreeCoinsVisible(bool isVisible) {
    _freeCoinsVisible = isVisible;
    const double top = AWNING_HEIGHT - (isVisible ? FREE_COINS_PULL_DOWN_HEIGHT : 0);
    _scroller.setContentRect(QRectF(0, top, UIUtils::DEFAULT_WIDTH, _bottom - top), true);
}

// The two limits lie apart on purpose: the strip goes once the position is beyond 325, and comes
// back only when the player pulls above 240. Between them nothing changes, so small movements do
// not make it flicker.
void PlaylistList::followScrolling() {
    const double position = _scroller.scrollPosition().y();
    if (_freeCoinsVisible ? position > AWNING_HEIGHT
                          : hasFreeCoins() && position < AWNING_HEIGHT - FREE_COINS_PULL_DOWN_HEIGHT)
        setFreeCoinsVisible(!_freeCoinsVisible);
}
