/*
 * Shows the best matches as pages side by side, with a clock above them, and lets the player
 * shuffle one for another. The screen redraws from _matches whenever a list arrives, the VIP state
 * reports a change or a search ends. A shuffle covers the pages with a search view that stays for
 * a minimum time even if the answer is quick; _hasNewList and _searchTexts decide when it may go.
 * Every search ends through endSearch(), which restores the page strip and draws what is known by
 * then.
 */
#include "ui/screens/people/BestMatchesScreen.h"

#include "clips/Clips.h"
#include "clips/PowerUpCount.h"
#include "logic/controller/ProfileController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/OpponentDetails.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/values/PlayerNumbers.h"
#include "logic/values/VipTimeUIManager.h"
#include "platform/text/Text.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/UIColor.h"
#include "ui/widgets/LoadingOverlay.h"
#include "ui/widgets/opponentPanel.h"
#include "ui/widgets/registerCountdownUI.h"
#include "ui/widgets/ShuffleMatchLoading.h"
#include "util/UIUtils.h"
#include "util/whileExists.h"

namespace {

constexpr double VERTICAL_PADDING = 30;
// A search shows at least this many texts, each for its full time, before it gives way to the
// result.
constexpr int TEXTS_AT_LEAST = 2;
constexpr const char *KEY_TEXTS[] = {"CHECKING_MASTERY_LABEL", "CHECKING_OPPONENT_LABEL", "EXPANDING_SEARCH_LABEL"};

} // namespace

BestMatchesScreen::BestMatchesScreen(OpponentList matches, int selectedIndex)
    : PageScreen("MoreHeader")
    , _matches(std::move(matches))
    , _clock(Clips::make("BestMatchListTimer"))
    , _strip(std::make_shared<PageStrip>("NavigationDot", selectedIndex)) {
    setTitle("BEST_MATCHES");
    _scroller.verticalScrollingEnabled = false; // it has pages side by side
    _clock->x = UIUtils::stageWidth() / 2.;
    _clock->y = _header->height() + VERTICAL_PADDING * UIUtils::scaleRatio();
    _clock->scaleX = _clock->scaleY = UIUtils::scaleRatio();
    add(_clock);
    add(_strip);
}

// The constructor draws no matches; the first drawing comes from here, through endSearch().
void BestMatchesScreen::refresh() {
    registerBestMatchesClockUI(_context, *_clock);
    VipTimeUIManager::instance().registerChatCallback(_context, [this] {
        // A redraw during a search would be wasted, since endSearch() draws anyway.
        if (!_search)
            draw();
    });
    endSearch(); // its answer may have come while another screen showed
}

// Texts change every 2 seconds, the first at 0. A list that comes after 1 or 3 seconds waits for
// the tick at 4, when two texts have had their time. One that comes after 5 seconds finds the
// counter at 3 and is shown at once.
void BestMatchesScreen::updateBestMatchesList(const OpponentList &matches) {
    _matches = matches;
    _hasNewList = true;
    if (!_search || _searchTexts > TEXTS_AT_LEAST)
        endSearch();
}

// Tells three states apart: no list yet shows the loading overlay, an empty list the notice that
// there is no match, and any other list the pages. The old notice goes first, so repeated calls
// don't pile them up.
void BestMatchesScreen::draw() {
    constexpr double NOTICE_TOP = 140, GAP = 5;
    if (_notice)
        std::exchange(_notice, nullptr)->removeFromParent();
    const bool hasPages = _matches && !_matches->empty();
    _clock->visible = hasPages;
    if (hasPages)
        return drawPages();
    _strip->clear();
    if (!_matches) {
        _notice =
            std::make_shared<LoadingOverlay>(UIUtils::stageWidth(), UIUtils::stageHeight(), UIUtils::scaleRatio());
    } else {
        const auto panel = Clips::make("NoBestMatch");
        fill(*panel, {{"title", "NO_BEST_MATCH_TITLE"}, {"description", "NO_BEST_MATCH_DESCRIPTION"}});
        const Text &title = *panel->child<Text>("title");
        panel->child("description")->y = title.y + title.textHeight() + GAP;
        panel->x = UIUtils::stageWidth() / 2.;
        panel->y = NOTICE_TOP * UIUtils::scaleRatio();
        panel->scaleX = panel->scaleY = UIUtils::scaleRatio();
        _notice = panel;
    }
    add(_notice);
    add(_header); // it stays usable
}

void BestMatchesScreen::drawPages() {
    std::vector<std::shared_ptr<Clip>> pages;
    // The size before the push is the index of the page being made, which is how the shuffled one
    // is recognised.
    for (const auto &match : *_matches)
        pages.push_back(makePage(match, int(pages.size()) == _refreshedPage));
    // Reset after one use, so the entrance animation plays once and later redraws show that page
    // at rest.
    _refreshedPage = -1;
    _strip->show(pages, _clock->y + _clock->height() + VERTICAL_PADDING * UIUtils::scaleRatio());
}

std::shared_ptr<Clip> BestMatchesScreen::makePage(const Match &match, bool isNew) {
    const Game &game = Game::instance();
    const auto page = Clips::make("BestMatchPanel");
    auto &animation = *page->child<Clip>("panelInfoAnimation");
    Node &info = *animation.child("info");
    // Pages that were there before skip to the end of the animation; only the replaced one plays
    // it.
    if (!isNew)
        animation.gotoAndStop("endAnimation");
    showOpponent(info, *match);
    showCompatibility(*page->child<Clip>("musicCompatibility"), match->musicCompatibility, true);
    // With a PvP status for this opponent, a challenge is already under way, so the page shows
    // that in place of the playlists.
    if (game.pvpController->getPvpStatus(match->id)) {
        hideBestPlaylists(*page, info);
        page->gotoAndStop("challenged");
    } else {
        showBestPlaylists(*page, info, *match);
    }
    // Only VIPs see what strangers look like.
    const bool isVip = game.isCurrentUserVip();
    (isVip ? PlayerPicture::ofStranger(match->id, match->facebookId) : PlayerPicture())
        .showIn(*info.child<Clip>("oppPic"));
    page->child("infoButton")->visible = !isVip;

    fill(*page, {{"challengeButton.text", "CHALLENGE_BTN"},
                 {"shuffleButton.textfield", "SHUFFLE_MATCH"},
                 {"challengSent", "ALREADY_SENT_CHALLENGE"},
                 {"seeOther", "SEE_ANOTHER_BEST_MATCH"}});
    auto &count = *descendant<PowerUpCount>(*page, "shuffleButton.powerUps");
    // VIPs see neither the number of power-ups nor the note beside it on the shuffle button.
    count.visible = descendant(*page, "shuffleButton.itemNote")->visible = !isVip;
    count.setLineStyle(UIColor::POWER_UP_LINE_COLOR);
    count.setFillColor(UIColor::POWER_UP_FILL_COLOR);
    // The callback is registered with the screen's context, but draw() replaces the pages.
    // whileExists() ties it to this pill, so a later change doesn't reach one that is gone.
    PowerUpUIManager::show(_context, whileExists(count, [](PowerUpCount &pill, int left) { pill.setCount(left); }));
    listenToTaps(*page, match);
    return page;
}

// The handlers keep their own copy of the match where they need it, because
// updateBestMatchesList() can replace the list that the reference comes from.
void BestMatchesScreen::listenToTaps(Clip &page, const Match &match) {
    const Game &game = Game::instance();
    onTap(
        page,
        {{"refreshButton",
          [&] {
              // This button only turns the page to its shuffle side; the search starts with
              // "shuffleButton" there, and "closeShuffleButton" turns back.
              page.gotoAndStop("shuffle");
              game.trackerManager->logEvent(AnalyticsConstants::REFRESH_BEST_MATCH_EVENT);
          }},
         {"closeShuffleButton", [&] { page.gotoAndStop("default"); }},
         {"shuffleButton", [=, this] { shuffle(match); }},
         {"challengeButton",
          [&, match] {
              if (game.pvpController->checkCanStartNewChallenge())
                  game.quizController->selectGenre({{"bestMatch", 1}, {"opponentId", match->id}}, match->bestPlaylists);
          }},
         {"musicCompatibility",
          [&, match] { game.profileController->showMusicCompatibilityPopup(match->musicCompatibility); }}});
    if (!game.isCurrentUserVip())
        for (const char *part : {"infoButton", "panelInfoAnimation.info.oppPic"})
            onTap(page, part, [&] { game.peopleScreens.showNoPictureExplanationPopUp(); });
}

// The search is set up before the request, as showSearch() clears _hasNewList and would otherwise
// wipe out an answer that came during the call. If the request is refused, the search view goes
// again at once.
void BestMatchesScreen::shuffle(const Match &match) {
    showSearch();
    // Remembers the page on view, so that the match which takes its place enters with the
    // animation.
    if (Game::instance().pvpController->shuffleBestMatch(match))
        _refreshedPage = _strip->currentPage();
    else
        endSearch();
}

void BestMatchesScreen::showSearch() {
    constexpr double TEXT_DISPLAY_DURATION = 2000;
    const double top = _header->height();
    _search = std::make_shared<ShuffleMatchLoading>(UIUtils::stageWidth(), UIUtils::stageHeight() - top);
    _search->y = top;
    add(_search);
    add(_header);
    _strip->pause();
    _hasNewList = false;
    _searchTexts = 0;
    // The counter keeps growing and so tells how many texts were shown, while the remainder picks
    // the text: after the third, index 3 % 3 = 0 starts over.
    const auto showNextText = [this] { _search->updateText(KEY_TEXTS[size_t(_searchTexts++) % std::size(KEY_TEXTS)]); };
    // Shown at once, as the timer first fires after a full interval.
    showNextText();
    _searchTicks = _context.every(TEXT_DISPLAY_DURATION, [=, this] {
        if (_hasNewList && _searchTexts >= TEXTS_AT_LEAST)
            endSearch();
        else
            showNextText();
    });
}

// May be called with no search running, as refresh() does; then it only draws. Otherwise the timer
// is removed along with the view, because its callback uses _search.
void BestMatchesScreen::endSearch() {
    if (_search) {
        _searchTicks->remove();
        std::exchange(_search, nullptr)->removeFromParent();
        _strip->resume();
    }
    draw();
}
