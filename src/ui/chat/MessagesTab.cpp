/*
 * Shows a conversation above the line for writing, or a notice instead of both. On arrival it
 * chooses between them, starts upkeep that lasts until it leaves the stage, and asks the
 * controller for messages. updateChatScreen takes what comes in, ends the loading and may ask for
 * older messages. The composer reports its height to reposition, which refits the scroller and
 * goes back to the newest message. What the player types is kept in the controller's outgoing
 * store after each change, and undoLastMessage puts a message back into the line when that is
 * free.
 */
#include "ui/chat/MessagesTab.h"

#include "clips/Clips.h"
#include "logic/controller/ChatController.h"
#include "logic/Game.h"
#include "logic/records/ChatStates.h"
#include "logic/records/PvPStatus.h"
#include "ui/chat/composer/ChatScreenCommentBox.h"
#include "ui/chat/messages/ChatScreen.h"
#include "ui/fill.h"
#include "ui/widgets/SendingMessageTootlipUtil.h"
#include "util/UIUtils.h"
#include "util/whileExists.h"

namespace {

// In units of the design.
constexpr double CHAT_BOX_HEIGHT_COLLAPSED = 100, CHAT_BOX_HEIGHT_EXPANDED = 184;
constexpr double CHAT_REFRESH_TRIGGER_POSITON = 150;
constexpr QPointF EXPLANATION_TOOLTIP_STARTING_POINT(20, 10);

} // namespace

MessagesTab::MessagesTab(double top, std::shared_ptr<PvPStatus> challenge, QString additionalContext, bool isToLoad)
    : ChatTab(top)
    , _challenge(std::move(challenge))
    , _additionalContext(std::move(additionalContext))
    , _isWaiting(isToLoad)
    , _list(std::make_shared<ChatScreen>(_challenge))
    , _composer(std::make_shared<ChatScreenCommentBox>(
          _challenge, [this](bool isExpanded, double offset) { reposition(isExpanded, offset); },
          UIUtils::stageHeight() / UIUtils::widthRatio())) {
    _page->add(_list);
    _list->y = top;
    for (const NodePtr &part : {NodePtr(_list), NodePtr(_composer)})
        part->scaleX = part->scaleY = UIUtils::widthRatio();
    _composer->registerSendCallback([this] { sendMessage(); });
    _composer->registerChangeCallback([this] { keepLine(_composer->getMessage()); });
    _scroller.scrollPositionChange.add([this] { fetchOldMessages(); });
    // The viewport has no height yet: arrived gives it one through reposition.
    _scroller.addScrollControll(_list, _page, QRectF(0, top, UIUtils::stageWidth(), 0), _list->contentRect());
}

void MessagesTab::arrived() {
    if (_notice)
        _notice->removeFromParent();
    _notice = makeNotice();
    _list->visible = !_notice;
    if (_notice) {
        _composer->removeFromParent();
        return add(_notice);
    }
    // After everything that may move the list, and before it is drawn.
    _context.add(World::current().frames.ended, [this] { follow(); });
    // The composer is refreshed by the clock, as its state and the waiting time it names can
    // change without any event.
    _context.every(1000, [this] {
        _list->refreshTimes();
        _composer->refresh();
    });
    ChatController &chat = *Game::instance().chatController;
    chat.refreshMessages();
    reposition(false, 0);
    setLoading(_isWaiting);
    // While waiting the line stays off the stage; updateChatScreen adds it once the wait is over.
    if (_isWaiting)
        return;
    showLine();
    fetchOldMessages();
}

// With what stood there before, or failed while the player looked at something else.
void MessagesTab::showLine() {
    // Added first, because undoLastMessage takes nothing back while the composer is off the stage.
    add(_composer);
    Game::instance().chatController->outgoing.giveBack(_challenge->opponentId);
}

void MessagesTab::keepLine(const QString &text) const {
    Game::instance().chatController->outgoing.write(_challenge->opponentId, text, _additionalContext);
}

NodePtr MessagesTab::makeNotice() const {
    // The filter concerns random encounters alone, and its notice wins where the opponent is
    // unavailable as well.
    const bool isFiltered = Game::instance().getUser()->chatFiltered && _challenge->isRandomEncounter;
    if (!isFiltered && _composer->getCurrentState() != ChatStates::UNAVAILABLE_OPPONENT)
        return nullptr;
    const auto notice = Clips::make(isFiltered ? "CommentChatFiltered" : "CommentChatOpponentUnavailable");
    if (isFiltered)
        fill(*notice, {{"titleTextfield", "OPPONENT_UNAVAILABLE_TITLE"},
                       {"descriptionTextfield", "USER_UNAVAILABLE_DESCRIPTION"},
                       {"changeSettingsTextfield", "USER_UNAVAILABLE_CHANGE_SETTINGS"}});
    else
        fill(*notice, {{"titleTextfield", "OPPONENT_UNAVAILABLE_TITLE"},
                       {"descriptionTextfield", "OPPONENT_UNAVAILABLE_DESCRIPTION", "{opponentName}",
                        _challenge->getOpponentName()}});
    const double scale = UIUtils::widthRatio();
    notice->scaleX = notice->scaleY = scale;
    notice->x = EXPLANATION_TOOLTIP_STARTING_POINT.x() * scale;
    notice->y = _top + EXPLANATION_TOOLTIP_STARTING_POINT.y() * scale;
    return notice;
}

// The offset is how far the line has risen to make room for what the player types with, as a negative number.
void MessagesTab::reposition(bool isExpanded, double offset) {
    const double scale = UIUtils::widthRatio();
    const double lineHeight = isExpanded ? CHAT_BOX_HEIGHT_EXPANDED : CHAT_BOX_HEIGHT_COLLAPSED;
    // The offset is negative, so subtracting it adds to the height: 184 units and an offset of
    // -300 make 484, which at a scale of 1.5 take 726 pixels off the stage's lower end.
    const double pageEnd = UIUtils::stageHeight() - std::floor((lineHeight - offset) * scale);
    _scroller.setContainerViewport(QRectF(0, _top, UIUtils::stageWidth(), pageEnd - _top));
    showEnd();
}

void MessagesTab::showEnd() {
    _scroller.stopMovement();
    _list->showEnd(_list->window->height());
    // Read after the list has laid out its end, which may change its extent; scrollToBottom then
    // goes by the new one.
    _scroller.setContentRect(_list->contentRect());
    _scroller.scrollToBottom();
}

void MessagesTab::follow() {
    _list->updateVisibleCells(_list->window->top(), _list->window->bottom());
    if (const QRectF content = _list->contentRect(); content != _scroller.contentRect())
        _scroller.setContentRect(content, true);
}

// Also as messages appear: a few of them leave nothing to scroll.
void MessagesTab::fetchOldMessages() {
    // Counted from the top of the content, which need not be 0: a window at 400 over content that
    // starts at 300 gives 100, less than 150, so older messages are asked for.
    const double position = _list->window->top() - _list->contentRect().top();
    if (position >= CHAT_REFRESH_TRIGGER_POSITON || !_list->hasMoreMessage() || _isFetchingOldMessages)
        return;
    _isFetchingOldMessages = true;
    Game::instance().chatController->fetchOldMessage();
}

void MessagesTab::updateChatScreen(const std::vector<LumoMessage *> &messages, bool hasMore, bool scrollToBottom) {
    const bool hasMessages = messages.size() > 1; // beside the mark of the opponent being online
    // Once over, the wait never comes back. It ends with a second entry in the list or with
    // scrollToBottom, so an empty conversation doesn't load forever if that is set.
    _isWaiting = _isWaiting && !hasMessages && !scrollToBottom;
    // Cleared before the early return: a reply that finds the tab hidden would otherwise block
    // later fetches.
    const bool wasFetchingOldMessages = std::exchange(_isFetchingOldMessages, false);
    if (!isOnStage() || _notice)
        return; // it asks for them as it shows
    _list->updateChatScreen(messages, hasMore);
    if (scrollToBottom)
        showEnd();
    if (!_isWaiting && isLoading()) {
        setLoading(false);
        showLine();
    }
    if (!_isWaiting && !wasFetchingOldMessages) // what has just failed would fail again
        fetchOldMessages();
    Game::instance().chatController->markMsgAsRead(_challenge->opponentId);
}

void MessagesTab::sendMessage() {
    const QString text = _composer->getMessage();
    keepLine({});
    // The context is still needed here, to tell "quiz" from "chat"; the exchange below empties it,
    // so the next message goes as "chat".
    Game::instance().chatController->sendMessage(_challenge, text, _composer->getCurrentState(), _additionalContext,
                                                 _additionalContext.isEmpty() ? "chat" : "quiz");
    if (_challenge->chatStatus)
        _challenge->chatStatus->updateChatSendNextMessageTimestamp();
    _list->createFakeMessage(text, std::exchange(_additionalContext, {}));
    _composer->resetMessage();
    _composer->updateCommentState();
    reposition(false, 0);
}

bool MessagesTab::undoLastMessage(const QString &text, const QString &additionalContext, bool hasJustFailed) {
    constexpr double HEIGHT = 160, GAP = 10;
    constexpr double TIME = 4000; // milliseconds
    // May build or drop the field, on which takeBack depends.
    _composer->updateCommentState();
    if (!_composer->isOnStage() || !_composer->takeBack(text))
        return false;
    if (_additionalContext.isEmpty()) // else the player has come to comment another quiz
        _additionalContext = additionalContext;
    if (!hasJustFailed)
        return true;
    const NodePtr plate = SendingMessageTootlipUtil::createErrorMessage();
    const double scale = plate->scaleX = plate->scaleY = UIUtils::widthRatio();
    plate->x = (UIUtils::stageWidth() - plate->width()) / 2;
    // The plate begins 170 units above the lower edge of the window: at a window height of 600
    // that is 430 units below the header.
    plate->y = _top + (_list->window->height() - HEIGHT - GAP) * scale;
    add(plate);
    World::current().clock.after(TIME, whileExists(*plate, [](Node &shown) { shown.removeFromParent(); }));
    return true;
}
