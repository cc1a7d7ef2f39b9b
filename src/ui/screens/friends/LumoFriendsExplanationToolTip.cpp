/*
 * Shows a panel for one of two apps, with keys that launch it. `_isMusicQuiz` is the state: a page
 * change flips it, and showApp() sets texts, keys and dots from it. The pager moves only the strip
 * of pictures; it is attached on arrival and detached on departure, and the flag tells arrived()
 * which page to open again.
 */
#include "ui/screens/friends/LumoFriendsExplanationToolTip.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/MobileAppsUtil.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "platform/device/DeviceFacts.h"
#include "ui/fill.h"
#include "ui/onTap.h"

namespace {

// The strip shows messenger, music quiz, messenger, music quiz. Its outer pages stand for the inner ones of the same
// app, so that it never ends.
constexpr int PAGES = 4, FIRST_PAGE = 2;
constexpr double PANEL_WIDTH = 601;

} // namespace

LumoFriendsExplanationToolTip::LumoFriendsExplanationToolTip()
    : _panel(Clips::make("TooltipLumoFriendsExplanation")) {
    add(_panel);
    onTap(*_panel, {{"getItNowButton", [this] { openApp(); }}, {"storeBtn", [this] { openApp(); }}});
    _panel->child<Clip>("storeBtn")->gotoAndStop(DeviceFacts::instance().isiOS() ? "apple" : "google");
    _pager.verticalScrollingEnabled = _pager.displayHorizontalScrollbar = false;
    _pager.pagingEnabled = true;
    _pager.pageChange.add([this] { changePage(); });
    showApp();
    Game::instance().trackerManager->logEvent(AnalyticsConstants::SHOW_LUMOFRIENDS_EXPLANATION_TOOLTIP_EVENT);
}

void LumoFriendsExplanationToolTip::arrived() {
    const NodePtr strip = _panel->child("appPanels")->shared_from_this();
    const QSizeF panel(PANEL_WIDTH, strip->height());
    // The window is one panel wide, while the content behind it is four, that is 2404.
    _pager.addScrollControll(strip, _panel, QRectF(QPointF(strip->x, strip->y), panel),
                             QRectF(0, 0, PAGES * PANEL_WIDTH, panel.height()));
    _pager.setCurrentPage({_isMusicQuiz ? 1 : FIRST_PAGE, 0}, false, false);
}

void LumoFriendsExplanationToolTip::changePage() {
    // Neighbouring pages belong to different apps, so a step either way flips the flag. This
    // relies on one call for each page moved.
    _isMusicQuiz = !_isMusicQuiz;
    showApp();
    const int page = _pager.currentPage().x();
    // From page 2 on to 3 the quiz shows, and the pager jumps to 1, the same picture. From 1 back
    // to 0 the messenger shows, and it jumps to 2. Either way there is again a page on both sides.
    if (page == 0 || page == PAGES - 1)
        _pager.setCurrentPage({page == 0 ? 2 : 1, 0}, false, false);
}

void LumoFriendsExplanationToolTip::showApp() {
    const bool isInstalled =
        _isMusicQuiz ? MobileAppsUtil::hasCadenzoInstalled() : MobileAppsUtil::hasParlezoInstalled();
    // One translation serves both apps, with the name swapped for the quiz, so it has to contain
    // "Parlezo" as written here.
    const QString open = TranslationManager::getText("CHAT_GO_TO_PARLEZO_LINK");
    write(*_panel, "getItNowButton.textfield",
          !isInstalled   ? TranslationManager::getText("ONE_TIME_OFFER_GET_IT_ONE_BTN")
          : _isMusicQuiz ? replaceFirst(open, "Parlezo", "Cadenzo")
                         : open);
    fill(*_panel, {{"description", _isMusicQuiz ? "APP_DESCRIPTION_CADENZO" : "APP_DESCRIPTION_PARLEZO"}});
    _panel->child("storeBtn")->visible = !isInstalled;
    constexpr double BESIDE_THE_STORE = 60;
    Node &button = *_panel->child("getItNowButton");
    // Without the store key the button has the row to itself and is centred: around a middle of
    // 300, a button 200 wide starts at 200.
    button.x = isInstalled ? _panel->canvas().center().x() - button.width() / 2 : BESIDE_THE_STORE;
    _panel->child("awardBadge")->visible = _isMusicQuiz;
    _panel->child<Clip>("dots")->gotoAndStop(_isMusicQuiz ? 2 : 1);
}

void LumoFriendsExplanationToolTip::openApp() const {
    if (_isMusicQuiz)
        MobileAppsUtil::launchCadenzo();
    else
        MobileAppsUtil::launchParlezo({}, "lumoFriends tooltip");
}
