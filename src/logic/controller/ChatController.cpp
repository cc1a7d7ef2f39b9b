/*
 * Runs the chat between the player and one opponent at a time, and the nudges that remind
 * opponents of their turn. The open conversation is one owned object: showing a chat or its
 * numbers replaces it, and leaving or logging out ends it. Calls that name an opponent are
 * compared with it first, so late notifications and answers do not touch somebody else's chat.
 * Sending is left to `outgoing`, which does not need an open conversation here.
 */
#include "logic/controller/ChatController.h"

#include "logic/chat/chatWith.h"
#include "logic/chat/OpenConversation.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/ChatStates.h"
#include "logic/records/PvPStatus.h"
#include "logic/records/PvPWeeklyStats.h"
#include "logic/screens/IChatScreens.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IHomeScreens.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/realtime/RealTimeService.h"
#include "platform/device/DeviceFacts.h"

namespace {
constexpr auto STAT_STATE = "StatState"; // opens the chat screen on its other tab
}

ChatController::ChatController(Game &game)
    : AbstractController(game) {
    // Both belong to the player who leaves; the next one must not find nudges or an open chat of
    // somebody else.
    game.loggedOut.add([this] {
        nudgedFriends.clear();
        _conversation.reset();
    });
}

// Defined here because the header only declares `OpenConversation`, and the `unique_ptr` needs the
// whole type to delete it.
ChatController::~ChatController() = default;

// Assigning alone would build the new conversation while the old one still lives; the reset in
// between makes sure that two never overlap.
void ChatController::open(const QString &opponentId) {
    _conversation.reset(); // the one before ends first
    _conversation = std::make_unique<OpenConversation>(_game, opponentId);
}

// Without a known challenge nothing happens, and a conversation that is open stays so. The
// conversation exists before the screen is shown, and it loads only afterwards, when there is a
// screen for its messages.
void ChatController::showChat(const QString &opponentId, const QString &additionalContext) {
    const auto challenge = _game.pvpController->getPvpStatus(opponentId);
    if (!challenge)
        return;
    open(opponentId);
    _game.chatScreens.showChatScreen(challenge, _game.getUser(), additionalContext);
    _conversation->load();
}

void ChatController::showStats(const QString &opponentId) {
    const auto challenge = _game.pvpController->getPvpStatus(opponentId);
    if (!challenge)
        return;
    // Opened although no messages are loaded, because `getStats` answers only for the open
    // conversation.
    open(opponentId);
    _game.chatScreens.showChatScreen(challenge, _game.getUser(), {}, STAT_STATE);
}

// Tied to the opponent, so that a late call does no harm: if B's chat has been opened after A's,
// leaving A changes nothing.
void ChatController::leaveChat(const QString &opponentId) {
    if (openConversationWith(opponentId))
        _conversation.reset();
}

// The pointer stays owned by the controller and ends with the next opening, leaving or log-out, so
// callers must not keep it.
OpenConversation *ChatController::openConversationWith(const QString &opponentId) const {
    return _conversation && _conversation->opponentId == opponentId ? _conversation.get() : nullptr;
}

// Without an id, any open conversation is refreshed and keeps its place. With one, it must match;
// the view then goes to the newest message and the event is logged.
void ChatController::refreshMessages(const QString &checkOpponentId) {
    if (!_conversation || (!checkOpponentId.isEmpty() && checkOpponentId != _conversation->opponentId))
        return;
    _conversation->refresh(checkOpponentId.isEmpty() ? OpenConversation::Scroll::Keep
                                                     : OpenConversation::Scroll::ToBottom);
    if (!checkOpponentId.isEmpty())
        _game.trackerManager->logEvent(AnalyticsConstants::REFRESHCHATFROMPUSH_EVENT);
}

// Passes the conversation's own id, which matches by definition, so this scrolls to the bottom and
// logs the event, unlike a call without an id.
void ChatController::refreshMessagesForCurrentOpponent() {
    if (_conversation)
        refreshMessages(_conversation->opponentId);
}

void ChatController::refreshMessagesFromNotif(const QString &opponentId) {
    OpenConversation *const open = openConversationWith(opponentId);
    if (!open || !_game.currentScreen.isChatScreen())
        return;
    // While the real-time service runs, showing what is known is enough; otherwise the newest
    // messages have to be fetched.
    if (RealTimeService::instance().isRunning())
        open->show(OpenConversation::Scroll::ToBottom);
    else
        open->fetchNewest();
}

void ChatController::fetchOldMessage() {
    if (_conversation)
        _conversation->fetchOlder();
    _game.trackerManager->logEvent(AnalyticsConstants::SEE_MORE_MESSAGES_EVENT);
}

void ChatController::markMsgAsRead(const QString &opponentId) {
    // Without unread messages no request is made.
    if (LumoChat *chat = chatWith(opponentId); chat && chat->nbUnread() > 0)
        ChatService::instance().markAsRead(*chat);
}

// The text goes out first; the rest only describes it for the statistics. The state decides
// whether it is sent as a power-up message.
void ChatController::sendMessage(const std::shared_ptr<PvPStatus> &challenge, const QString &messageText,
                                 const QString &chatState, const QString &quizContext, const QString &screen) {
    outgoing.send(challenge, messageText, quizContext, chatState == ChatStates::POWERUP_MESSAGE);
    // Matters only for unlimited messages: a player who is not VIP can have them through the
    // opponent, and that counts as "opponentVip".
    const QString unlimited = _game.isCurrentUserVip() ? "vip" : "opponentVip";
    const QString status = chatState == ChatStates::DAILY_FREE_MESSAGE   ? "dailyFree"
                           : chatState == ChatStates::POWERUP_MESSAGE    ? "powerup"
                           : chatState == ChatStates::UNLIMITED_MESSAGES ? unlimited
                                                                         : "disabled";
    // The order decides: a friend met by a random encounter counts as "random".
    const QString opponentType = challenge->isRandomEncounter          ? "random"
                                 : challenge->isOpponentFriendWithUser ? "friend"
                                                                       : "addedManualy";
    _game.trackerManager->logEvent(AnalyticsConstants::CHATMESSAGE_EVENT,
                                   {{"screen", screen}, {"chatStatus", status}, {"opponentType", opponentType}});
}

void ChatController::getStats(const std::shared_ptr<PvPStatus> &challenge) {
    const OpenConversation *const open = openConversationWith(challenge->opponentId);
    if (!open)
        return;
    // Who has gone back to the messages may be writing one.
    auto onFailed = open->context.guard([this] {
        if (_game.chatScreens.updateStatsScreen(nullptr))
            _game.serverCallManager.tellPlayer();
    });
    const auto onAnswer = [this](const JsonReader &answer) {
        // An answer without "history" is treated like an error. The screen gets null for a
        // failure, but an empty list when there are simply no weeks yet.
        if (answer.isSent("error") || !answer.has("history")) {
            if (_game.chatScreens.updateStatsScreen(nullptr))
                _game.showErrorPopup(TranslationManager::getText("STATS_ERROR_POPUP_TITLE"));
            return;
        }
        const auto weeks = emptyList<PvPWeeklyStats>();
        for (const JsonReader &week : answer.objects("history"))
            weeks->push_back(std::make_shared<PvPWeeklyStats>(week));
        _game.chatScreens.updateStatsScreen(weeks);
    };
    // Both handlers are guarded by the conversation and not by the screen, so they are bound to
    // the opponent for whom the numbers were asked.
    _game.serverCallManager.getStats(_game.getUserId(), challenge->opponentId, open->context.guard(onAnswer),
                                     std::move(onFailed));
}

std::vector<PresetMessage> ChatController::getConversationStarterMessages() const {
    return _game.session.userConfig->getStarterMessages();
}

// One text fewer than the screen can display already counts as not ready.
bool ChatController::hasConversationStarterMessagesReady() const {
    return getConversationStarterMessages().size() >= UserConfig::MAX_STARTER_MESSAGES_DISPLAYED;
}

void ChatController::updateConversationStarterMessages() {
    _game.session.userConfig->updateStarterCounter();
}

// Reminds through the game server in any case, and through Facebook as well if the conditions
// below hold. The entry in `nudgedFriends` is made at once and taken back if the server refuses or
// does not answer.
void ChatController::sendNudge(const QString &opponentId, const PresetMessage *message) {
    const auto challenge = _game.pvpController->getPvpStatus(opponentId);
    if (!challenge)
        return;
    // A text that the player has picked rules Facebook out, as the invitation would not carry it.
    if (!message && challenge->shouldNudgeWithFacebook && challenge->nudgeWithFacebook() &&
        _game.facebookInterface->isLogIn()) {
        _game.shareController->inviteFriendFromFacebook(challenge->getOpponentFacebookId());
        lastNudgeTimestamp = World::current().clock.now();
    }
    // From milliseconds to whole seconds: 5999 becomes 5. `lastNudgeTimestamp` above uses the
    // other clock, so the two must not be compared.
    const qint64 now = World::current().clock.wallTime() / 1000;
    nudgedFriends[opponentId] = now;
    challenge->updateLastNotification(now);
    // Copies the id, because it runs after this method has returned. `message` is used only before
    // the return and is not captured.
    const Callback offerAgain = [this, opponentId] { nudgedFriends.erase(opponentId); }; // with the next data
    _game.serverCallManager.nudgeUser(
        _game.getUserId(), opponentId, message ? message->id : QString(),
        [offerAgain](const JsonReader &answer) {
            Logger::info("Nudge user backend response", answer.text("error"));
            if (answer.isSent("error"))
                offerAgain();
        },
        offerAgain);
    _game.trackerManager->logEvent(
        AnalyticsConstants::NUDGE_EVENT,
        message ? QJsonObject{{"messageId", message->id}, {"lang", DeviceFacts::instance().localeName()}}
                : QJsonObject());
    // Does not wait for the server, so the list shows the nudge right away.
    _game.homeScreens.refreshPvpListAfterNudge({opponentId});
}
