/*
 * Shows one of several chat lines, chosen once in the constructor from the chat status of the
 * challenge. stateOf boils the status down to a state; the state decides on the text, on whether a
 * bar is added, and on which callback a tap on the box reaches. The callbacks are looked up at the
 * moment of the tap, so the owner can register them after construction.
 */
#include "ui/screens/result/EndingChatBox.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/records/ChatStates.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/IChatScreens.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "ui/chat/disabledChat.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/result/EndingChatTooltip.h"
#include "util/UIUtils.h"

namespace {

// A missing status or a reason not listed here ends as an unavailable opponent. Where both reasons
// for an unavailable service hold, the locked chat wins over the used-up messages, as it is asked
// first.
QByteArray stateOf(const PvPStatus &challenge) {
    if (!challenge.chatStatus)
        return ChatStates::UNAVAILABLE_OPPONENT;
    const ChatStatus &status = *challenge.chatStatus;
    if (status.getState() == ChatStatus::OK)
        return ChatStates::DAILY_FREE_MESSAGE;
    if (status.getState() == ChatStatus::USER_BLOCKED)
        return ChatStates::USER_BLOCKED;
    if (status.getState() == ChatStatus::SERVICE_UNAVAILABLE && status.hasNotUnlockedChat())
        return ChatStates::NEED_MORE_MATCHES;
    if (status.getState() == ChatStatus::SERVICE_UNAVAILABLE && status.hasReachedMaxMessage())
        return ChatStates::POWERUP_MESSAGE;
    return ChatStates::UNAVAILABLE_OPPONENT;
}

// The member is emptied before the call, so a second tap finds nothing, even one that comes while
// the callback runs.
void callOnce(EndingChatBox::Callback &callback) {
    if (const auto once = std::exchange(callback, {}))
        once();
}

} // namespace

EndingChatBox::EndingChatBox(std::shared_ptr<const PvPStatus> challenge)
    : _challenge(std::move(challenge))
    , _skin(Clips::make("ChatBoxFree")) {
    // In line with the card above it.
    const double scale = UIUtils::scaleRatio();
    _skin->scaleX = _skin->scaleY = scale;
    _skin->x = (UIUtils::stageWidth() - _skin->width()) / 2;
    add(_skin);
    // Otherwise a tap on the button would also reach the handler that is set on the whole skin
    // further down.
    _skin->child("nextButton")->on(Event::CLICK, [](Event &tap) { tap.stop(); }); // it is none on the box
    onTap(*_skin, "nextButton", [this] { callOnce(_onNext); });

    const QByteArray state = stateOf(*_challenge);
    if (state == ChatStates::DAILY_FREE_MESSAGE) {
        invite("CHAT_BOX_FREE_MESSAGE_EVERYDAY");
    } else if (state == ChatStates::POWERUP_MESSAGE) {
        invite("ADD_COMMENT");
    } else if (state == ChatStates::NEED_MORE_MATCHES) {
        // With a bar the box itself gets no tap handler, so neither the text nor the unavailable
        // callback runs.
        const auto bar = addDisabledBar();
        showGamesUntilChat(*bar, _challenge);
    } else if (state == ChatStates::USER_BLOCKED) {
        const auto bar = addDisabledBar();
        showChatIsClosed(*bar);
        onTap(*bar, "whyButton", [] { Game::instance().chatScreens.showInfoBannedUserPopup(); });
    } else {
        fill(*_skin, {{"text", "ADD_COMMENT"}});
        onTap(*_skin, "", [this] { callOnce(_onUnavailable); });
    }
}

void EndingChatBox::invite(const QString &key) {
    fill(*_skin, {{"text", key}});
    // Unlike the other two callbacks this one stays, so the box can be tapped again.
    onTap(*_skin, "", [this] {
        if (_onText)
            _onText();
    });
    showWhetherOpponentIsOnline();
}

void EndingChatBox::showWhetherOpponentIsOnline() {
    const bool isOnline = _challenge->isOpponentOnline;
    const auto mark = Clips::make(isOnline ? "OpponentOnlineAnimation" : "OnlineStatus");
    // The one of those who are online comes with a tip, then slides to where the other one is.
    mark->x = isOnline ? -14 : 54;
    mark->y = isOnline ? -60 : 46;
    if (isOnline)
        mark->child("tooltip")->addNew<EndingChatTooltip>(replaceFirst(
            TranslationManager::getText("OPPONENT_ONLINE_STATUS_DESC"), "{username}", _challenge->getOpponentName()));
    else
        mark->gotoAndStop("offline");
    _skin->add(mark);
}

std::shared_ptr<Clip> EndingChatBox::addDisabledBar() {
    const auto bar = Clips::make("ChatDisabled");
    _skin->add(bar);
    return bar;
}
