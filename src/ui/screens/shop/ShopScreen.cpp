/*
 * Holds the four tabs of the shop and rebuilds the content whenever the tab or its data changes. A
 * tap on the footer goes to the shop controller; data comes in through the refresh methods, which
 * store it and redraw only if its tab is open. Everything meets in showTab(), which reads the
 * stored state and creates one list, with a loading overlay if the data is still due.
 */
#include "ui/screens/shop/ShopScreen.h"

#include "clips/Clips.h"
#include "clips/ShopTab.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/sounds/SoundManager.h"
#include "ui/fill.h"
#include "ui/screens/shop/CoinsList.h"
#include "ui/screens/shop/PlaylistList.h"
#include "ui/screens/shop/PowerUpList.h"
#include "ui/screens/shop/VipList.h"
#include "ui/widgets/LoadingOverlay.h"
#include "util/UIUtils.h"

namespace {

// Ties a tab to its button, its label and the call that opens it; the constructor, refresh() and
// showTab() all go through this table.
struct FooterTab {
    ShopScreen::Tab tab;
    const char *button, *label;
    void (*open)(ShopController &shop);
};
constexpr FooterTab TABS[]{
    {ShopScreen::Tab::PowerUps, "powerUpButton", "POWERUPS_TAB",
     [](ShopController &shop) { shop.showShopScreen("ShopTab"); }},
    {ShopScreen::Tab::Coins, "coinsButton", "COINS_TAB",
     [](ShopController &shop) { shop.showCashListScreen("ShopTab"); }},
    {ShopScreen::Tab::Playlists, "playlistButton", "PLAYLISTS_TAB",
     [](ShopController &shop) { shop.showGenreList("ShopTab"); }},
    {ShopScreen::Tab::Vip, "vipButton", "VIP_TAB", [](ShopController &shop) { shop.showVipShop("ShopTab"); }},
};

} // namespace

ShopScreen::ShopScreen(Tab tab)
    : _footer(Clips::make("ShopFooter"))
    , _tab(tab) {
    constexpr double OVERLAP = 6, HEADER_SHADOW = 8;
    const double scale = UIUtils::widthRatio();
    _content->y -= HEADER_SHADOW * scale; // the awning hangs from the header itself
    _footer->scaleX = _footer->scaleY = scale;
    _footer->y = UIUtils::stageHeight() - _footer->canvas().height() * scale;
    // The part of the footer that covers the content. It leaves out the overlap, so the loading
    // overlay reaches 6 units beneath the footer's upper edge.
    _footerHeight = (_footer->canvas().height() - OVERLAP) * scale;
    add(_footer);
    for (const FooterTab &entry : TABS)
        _footer->child(entry.button)->on(Event::CLICK, [this, &entry] {
            // A tap on the open tab gives no sound and asks for nothing.
            if (entry.tab == _tab)
                return;
            SoundManager::play(SoundBundler::SoundButtonClick);
            entry.open(*Game::instance().shopController);
        });
}

void ShopScreen::arrived() {
    PageScreen::arrived();
    // The content is built at the first arrival. When the player comes back from another screen it
    // is still there, and keeps its place.
    if (_content->children().empty())
        showTab();
}

void ShopScreen::refresh() {
    setTitle("SHOP_BTN");
    for (const auto &[tab, button, label, open] : TABS)
        fill(*_footer->child(button), {{"textfield", label}});
    if (_playlistList)
        _playlistList->refresh();
}

void ShopScreen::departed() {
    // Leaving the playlists means that the awning has been seen; once set, this stays for the life
    // of the screen.
    _knowsFreeCoins |= _tab == Tab::Playlists;
    PageScreen::departed();
}

void ShopScreen::setTab(Tab tab) {
    // Opening the playlists again while they show does not count as leaving them.
    _knowsFreeCoins |= _tab == Tab::Playlists && tab != _tab;
    _tab = tab;
    showTab();
}

void ShopScreen::refreshPowerUp(const PowerUpOffers &packs) {
    // Stored even if another tab is open, so that a later change of tab finds the packs.
    _packs = packs;
    if (_tab == Tab::PowerUps)
        showTab();
}

void ShopScreen::refreshPlaylist(const GenreList &playlists, bool shouldAskToStartQuizAfterPurchase) {
    _playlists = playlists;
    _shouldAskToStartQuizAfterPurchase = shouldAskToStartQuizAfterPurchase;
    // Must be cleared before showTab(), which would put up the overlay again.
    _arePlaylistsLoading = false;
    if (_tab == Tab::Playlists)
        showTab();
}

// The locales wait here until the playlists tab is shown. If it is open already, showTab() passes
// them on at once.
void ShopScreen::openAtLocale(const QStringList &locales) {
    _forcedLocales = locales;
    _shouldAskToStartQuizAfterPurchase = false;
    showTab();
}

// Power-ups are loading until packs have come, even an empty list of them. Playlists go by their
// own flag, so old ones can be there while new ones load. The other two tabs never wait.
bool ShopScreen::isLoading() const {
    return _tab == Tab::PowerUps ? !_packs : _tab == Tab::Playlists && _arePlaylistsLoading;
}

void ShopScreen::showTab() {
    for (const FooterTab &entry : TABS) {
        auto &tab = *_footer->child<ShopTab>(entry.button);
        entry.tab == _tab ? tab.select() : tab.deselect();
    }
    // The old list goes first, and the scroll area and position are reset, so the new tab does not
    // begin where the last one was left. The playlists set their own area afterwards in begin().
    _content->removeChildren();
    _playlistList = nullptr;
    _scroller.setContentRect({});
    _scroller.scrollToOrigin();
    switch (_tab) {
    case Tab::PowerUps:
        // Before the packs come the tab is built with an empty list, so its frame already shows
        // beneath the overlay.
        _content->addNew<PowerUpList>(_packs ? _packs : emptyList<PowerUp>());
        break;
    case Tab::Coins:
        _content->addNew<CoinsList>();
        break;
    case Tab::Playlists:
        _playlistList = _content->addNew<PlaylistList>(_playlists ? _playlists : emptyList<Genre>(),
                                                       _shouldAskToStartQuizAfterPurchase, _scroller);
        // Comes after the list is on the stage and the scroller is reset; an earlier position
        // would be lost.
        _playlistList->begin(_knowsFreeCoins);
        break;
    case Tab::Vip:
        _content->addNew<VipList>();
        break;
    }
    // The old overlay is taken off in each case, so repeated calls do not pile them up.
    if (_loading)
        std::exchange(_loading, nullptr)->removeFromParent();
    if (isLoading()) {
        _loading = std::make_shared<LoadingOverlay>(
            UIUtils::stageWidth(), UIUtils::stageHeight() - _content->y - _footerHeight, UIUtils::scaleRatio());
        _loading->y = _content->y;
        add(_loading, 2); // above the content
    }
    // Comes last, when the tab is complete. The locales are taken out before the call, so a
    // showTab() that results from it does not ask for them again.
    if (_tab == Tab::Playlists && _forcedLocales)
        Game::instance().shopController->openAtLocale(*std::exchange(_forcedLocales, {}));
}
