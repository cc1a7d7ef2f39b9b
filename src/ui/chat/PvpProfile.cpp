/*
 * Puts a header with two keys above two pages, and keeps the page of the chosen tab alone on the
 * stage. The constructor builds both and opens one through show; later choices go through choose,
 * which also moves the timed event from the old tab to the new. refresh starts and departed stops
 * that event for the tab that is shown. Messages and numbers that come in are passed on to their
 * page, whether it is shown or not.
 */
#include "ui/chat/PvpProfile.h"

#include "clips/Clips.h"
#include "logic/controller/ChatController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/sounds/SoundManager.h"
#include "ui/backKey.h"
#include "ui/chat/messages/ChatSlot.h"
#include "ui/chat/MessagesTab.h"
#include "ui/chat/StatsTab.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

namespace {

// Places in _tabs, so the addTab calls in the constructor have to keep this order.
enum : size_t { MESSAGES, STATS };

double heightOf(const Clip &header) {
    return header.canvas().height() * UIUtils::widthRatio();
}

} // namespace

// The header is declared before the pages, since their initialisers read its height. Opened on the
// statistics, the messages page doesn't wait behind an overlay.
PvpProfile::PvpProfile(std::shared_ptr<PvPStatus> challenge, const std::shared_ptr<GameUser> &user,
                       const QString &additionalContext, const QString &currentState)
    : _challenge(std::move(challenge))
    , _header(Clips::make("ChatDefaultHeader"))
    , _messages(
          std::make_shared<MessagesTab>(heightOf(*_header), _challenge, additionalContext, currentState != STAT_STATE))
    , _stats(std::make_shared<StatsTab>(heightOf(*_header), _challenge, user)) {
    _header->scaleX = _header->scaleY = UIUtils::widthRatio();
    add(_header);
    onTap(*_header, "backButton", [this] { goBack(); });
    addTab("TabMessages", "MESSAGE_TAB", _messages, AnalyticsConstants::OPEN_CHAT_SCREEN_EVENT);
    addTab("TabStatistics", "STATS_TAB", _stats, AnalyticsConstants::OPEN_STAT_SCREEN_EVENT);
    _messages->on(ChatSlot::SHOW_STATS, [this] {
        SoundManager::play(SoundBundler::SoundButtonClick);
        choose(STATS);
    });
    show(currentState == STAT_STATE ? STATS : MESSAGES);
}

PvpProfile::~PvpProfile() {
    // The world may have no Game by now, hence the test.
    if (const Game *const game = World::current().find<Game>())
        game->chatController->leaveChat(_challenge->opponentId);
}

void PvpProfile::addTab(const QByteArray &drawing, const QString &title, const NodePtr &page, const char *timedEvent) {
    constexpr double FIRST_X = 100, Y = 15, GAP = 5;
    const auto key = Clips::make(drawing);
    // With keys 200 wide the first stands at 100 and the second at 100 + 205 = 305.
    key->x = FIRST_X + double(_tabs.size()) * (key->canvas().width() + GAP);
    key->y = Y;
    fill(*key, {{"headerText", title}});
    onTap(*key, "", [this, tab = _tabs.size()] { choose(tab); });
    _header->add(key);
    _tabs.push_back({key, page, timedEvent});
}

void PvpProfile::show(size_t tab) {
    _shownTab = tab;
    for (size_t i = 0; i < _tabs.size(); ++i) {
        const bool isShown = i == tab;
        _tabs[i].key->gotoAndStop(isShown ? 2 : 1);
        setTappable(*_tabs[i].key, !isShown);
        if (!isShown)
            _tabs[i].page->removeFromParent();
    }
    // At the bottom, so that the header stays above the page's background.
    add(_tabs[tab].page, 0);
}

void PvpProfile::choose(size_t tab) {
    ITrackerManager &tracker = *Game::instance().trackerManager;
    // Stopped before show overwrites _shownTab, else the new tab's event would be stopped.
    tracker.stopTimedEvent(_tabs[_shownTab].timedEvent);
    show(tab);
    tracker.startTimedEvent(_tabs[_shownTab].timedEvent);
}

void PvpProfile::refresh() {
    registerBackButtonForAndroid(_context, [this] {
        SoundManager::play(SoundBundler::SoundButtonClick);
        goBack();
    });
    Game::instance().trackerManager->startTimedEvent(_tabs[_shownTab].timedEvent);
}

void PvpProfile::departed() {
    Game::instance().trackerManager->stopTimedEvent(_tabs[_shownTab].timedEvent);
    Screen::departed();
}

void PvpProfile::updateChatScreen(const std::vector<LumoMessage *> &messages, bool hasMore, bool scrollToBottom) {
    _messages->updateChatScreen(messages, hasMore, scrollToBottom);
}

bool PvpProfile::undoLastMessage(const QString &text, const QString &additionalContext, bool hasJustFailed) {
    return _messages->undoLastMessage(text, additionalContext, hasJustFailed);
}

bool PvpProfile::update(const WeeklyStatsList &weeks) {
    _stats->update(weeks);
    // Tells whether the player is looking at the numbers just now.
    return _shownTab == STATS;
}
