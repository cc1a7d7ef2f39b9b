/*
 * Keeps a window of cells over `_messages`: entries from `_first` up to `_end` have been turned
 * into cells, which fill the space from `_top` to `_bottom`. `updateVisibleCells` extends the
 * window at both ends until it covers the sight, and drops what is far outside. `restart` empties
 * it and sets a new anchor; `updateChatScreen` and `showEnd` both go through it and then fill
 * again. Places are relative to that anchor and often negative. The messages are held as plain
 * pointers, so they must live until the next update replaces them.
 */
#include "ui/chat/messages/ChatScreen.h"

#include "clips/Clips.h"
#include "logic/chat/MeetingInfoMessage.h"
#include "logic/chat/OpponentOnlineMessage.h"
#include "logic/chat/PendingConfirmationMessage.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/chat/LumoEventMessage.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "platform/data/replaceFirst.h"
#include "ui/chat/messages/ChatMeetingStatus.h"
#include "ui/chat/messages/ChatOnlineStatus.h"
#include "ui/chat/messages/ChatSlotParlezo.h"
#include "ui/widgets/textField.h"

namespace {

constexpr double MIDDLE = 320, GAP = 15, MARGIN = 25;
constexpr double WHEEL_SIZE = 50;
// Cells so far out of sight go.
constexpr double KEPT_BEYOND = 500;
// Longer than any conversation.
constexpr double FAR = 1e7;

// "John D." stands in the middle of sentences.
QString nameInTexts(const PvPStatus &challenge) {
    // A name that is only "." stays whole, so that it doesn't become empty.
    const QString name = challenge.getOpponentName();
    return name.size() > 1 && name.endsWith('.') ? name.chopped(1) : name;
}

} // namespace

ChatScreen::ChatScreen(std::shared_ptr<PvPStatus> challenge)
    : _challenge(std::move(challenge))
    , _loadingWheel(Clips::make("RotatingLoadingWheelCentered")) {
    _loadingWheel->setWidth(WHEEL_SIZE);
    _loadingWheel->setHeight(WHEEL_SIZE);
    _loadingWheel->x = MIDDLE;
    restart(0, 0);
}

// Returns null for an entry that shows nothing. The special kinds are tested first, so neither
// their sender nor their app matters.
std::shared_ptr<ChatElement> ChatScreen::makeElement(const LumoMessage &entry) const {
    const QString opponent = nameInTexts(*_challenge), me = TranslationManager::getText("ME");
    if (const auto *const meeting = dynamic_cast<const MeetingInfoMessage *>(&entry))
        return std::make_shared<ChatMeetingStatus>(*meeting, opponent);
    if (dynamic_cast<const OpponentOnlineMessage *>(&entry))
        return _challenge->isOpponentOnline ? std::make_shared<ChatOnlineStatus>(opponent) : nullptr;
    if (dynamic_cast<const PendingConfirmationMessage *>(&entry))
        return std::make_shared<ChatSlot>(true, entry, me, opponent, *_challenge);

    // An entry without a sender counts as the player's own.
    const bool isUser = !entry.sender() || entry.sender()->id() != _challenge->opponentId;
    const QString &author = isUser ? me : opponent;
    const bool isText = dynamic_cast<const LumoTextMessage *>(&entry);
    if (!entry.app() || entry.app()->id() == LumoApp::TRIVELLA)
        return isText ? std::make_shared<ChatSlot>(isUser, entry, author, opponent, *_challenge) : nullptr;
    const bool isEvent = dynamic_cast<const LumoEventMessage *>(&entry);
    // From another app, text gets a slot in any case; other kinds get one only while
    // `isParlezoOut` holds, and events never do.
    if (isText || (!isEvent && GameConstants::instance().isParlezoOut))
        return std::make_shared<ChatSlotParlezo>(isUser, entry, author, opponent, *_challenge);
    return nullptr;
}

// `place` is an index among the children. Cells come first, in the order of the list, and the
// loading wheel after them, so 0 puts a cell before the others and `_cells.size()` right behind
// the last.
std::optional<ChatScreen::Cell> ChatScreen::makeCell(size_t entry, int place) {
    const auto element = makeElement(*_messages[entry]);
    if (!element)
        return {};
    element->x = MIDDLE;
    add(element, place);
    // Rounded up so that cells stay on whole units, as `restart` rounds the anchor too. A lower
    // edge of 80.2 gives 81 + 15 = 96.
    return Cell{entry, element, std::ceil(element->bounds().bottom()) + GAP};
}

// The entries will stand above and below this place.
void ChatScreen::restart(size_t entry, double place) {
    removeChildren();
    _cells.clear();
    // The range starts empty: this entry will be the first to go below the anchor, the one before
    // it the first above.
    _first = _end = entry;
    _top = _bottom = std::round(place);
    add(_loadingWheel);
    _loadingWheel->visible = false;
    // The invitation is a plain child and no cell, so it stays until the next `restart` removes
    // the children.
    if (_messages.empty() && _challenge->chatStatus && _challenge->chatStatus->getState() == ChatStatus::OK)
        showInvitation();
}

void ChatScreen::showInvitation() {
    constexpr QRectF PLACE(70, 50, 500, 100);
    const QString text = TranslationManager::getText("CHAT_SCREEN_NO_MSG");
    add(textField({.font = "Sansation Bold", .size = 22, .color = "#4C626D", .alignment = Qt::AlignHCenter}, PLACE,
                  replaceFirst(text, "{player}", _challenge->getOpponentName())));
}

// Looks for the uppermost former cell that reaches into the sight and whose message is still in
// the new list, and restarts there at the same place. Messages are compared by pointer, so the
// view holds still only if an entry keeps its object across updates.
void ChatScreen::updateChatScreen(std::vector<LumoMessage *> messages, bool hasMore) {
    const std::vector<LumoMessage *> former = std::exchange(_messages, std::move(messages));
    _hasMoreMessage = hasMore;
    double place = _top;
    for (const Cell &cell : std::exchange(_cells, {})) {
        const auto now = std::ranges::find(_messages, former[cell.entry]);
        // With `_startY` 100 and cells of 60 and 70 from 0 on, the first ends at 60 and is passed
        // over; the second ends at 130 and becomes the anchor, at 60.
        if (place + cell.height > _startY && now != _messages.end()) {
            restart(size_t(now - _messages.begin()), place);
            return updateVisibleCells(_startY, _endY);
        }
        place += cell.height;
    }
    // None of the cells could serve as an anchor, as on the first update, so the end of the
    // conversation shows.
    showEnd(_endY - _startY);
}

void ChatScreen::createFakeMessage(const QString &message, const QString &additionalContext) {
    const QJsonValue quiz = Game::instance().quizController->getQuizContextForChat(additionalContext);
    // Only the entry is added; its cell comes with the next `updateVisibleCells` that reaches the
    // end.
    _messages.push_back(&PendingConfirmationMessage::createForDisplaying(message, quiz));
}

void ChatScreen::refreshTimes() {
    for (const Cell &cell : _cells)
        cell.element->refreshTime();
}

void ChatScreen::showEnd(double height) {
    // The end of the list becomes place 0. Every entry lies above it, so the sight runs from
    // `-height` to 0.
    restart(_messages.size(), 0);
    updateVisibleCells(-height, 0);
}

void ChatScreen::updateVisibleCells(double startY, double endY) {
    _startY = startY;
    _endY = endY;
    // `_first` moves on even if an entry gives no cell, so the loop ends and passes on to the one
    // before.
    while (_first > 0 && _top > startY) {
        if (auto cell = makeCell(--_first, 0)) {
            // The new cell goes above the old top, and the others needn't move.
            cell->element->y = _top -= cell->height;
            _cells.push_front(std::move(*cell));
        }
    }
    // The same downwards: a cell starts at the old bottom, which then moves by its height.
    while (_end < _messages.size() && _bottom < endY) {
        if (auto cell = makeCell(_end++, int(_cells.size()))) {
            cell->element->y = _bottom;
            _bottom += cell->height;
            _cells.push_back(std::move(*cell));
        }
    }
    // Only a cell that ends more than 500 above the sight goes, so small movements don't make and
    // drop the same ones. One cell stays in any case, to hold the place.
    while (_cells.size() > 1 && _top + _cells.front().height < startY - KEPT_BEYOND) {
        _top += _cells.front().height;
        // The dropped entry now lies just outside the range, so scrolling back makes its cell
        // again.
        _first = _cells.front().entry + 1;
        remove(_cells.front().element.get());
        _cells.pop_front();
    }
    while (_cells.size() > 1 && _bottom - _cells.back().height > endY + KEPT_BEYOND) {
        _bottom -= _cells.back().height;
        _end = _cells.back().entry;
        remove(_cells.back().element.get());
        _cells.pop_back();
    }
    // The wheel belongs above the very first entry, so it waits until that has been reached.
    _loadingWheel->visible = _hasMoreMessage && _first == 0;
    _loadingWheel->y = _top - MARGIN - WHEEL_SIZE + 45;
}

QRectF ChatScreen::contentRect() const {
    // While entries remain above, their height is unknown, so the edge is put far away to leave
    // room for scrolling. At the first entry it lies 25 above the cells, or 75 if the platform has
    // more.
    const double top = _first > 0 ? _top - FAR : _top - MARGIN - (_hasMoreMessage ? WHEEL_SIZE : 0);
    // The last cell's height includes the gap to a next one, which is taken off before the margin:
    // a `_bottom` of 500 gives 510.
    const double bottom = _end < _messages.size() ? _bottom + FAR : _bottom - GAP + MARGIN;
    return {0, top, 2 * MIDDLE, bottom - top};
}
