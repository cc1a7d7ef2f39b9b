#include "logic/chat/OutgoingMessages.h"

#include "logic/chat/chatWith.h"
#include "logic/chat/OpenConversation.h"
#include "logic/chat/PendingConfirmationMessage.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/IChatScreens.h"
#include "logic/screens/IProfileScreens.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/utils/FutureTimer.h"

namespace {

double latestIn(const LumoChat *chat) {
    return chat && chat->latestMessage() ? chat->latestMessage()->sentAt() : 0;
}

// When the player last said this, as far as it is known here.
double lastSaid(const LumoChat &chat, const QString &words, const QString &opponentId) {
    double last = 0;
    for (const LumoMessage *message : chat.messages()) {
        const auto *text = dynamic_cast<const LumoTextMessage *>(message);
        if (text && text->text() == words && text->sender() && text->sender()->id() != opponentId)
            last = std::max(last, text->sentAt());
    }
    return last;
}

} // namespace

OutgoingMessages::OutgoingMessages(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] {
        _underWay.clear();
        _allowed.clear();
    });
}

UnsentTexts OutgoingMessages::unsent(const QString &opponentId) const {
    return {_game.getUserId(), opponentId};
}

std::vector<LumoMessage *> OutgoingMessages::to(const QString &opponentId) const {
    std::vector<LumoMessage *> messages;
    for (const Outgoing &outgoing : _underWay)
        if (outgoing.challenge->opponentId == opponentId)
            messages.push_back(outgoing.shown);
    return messages;
}

void OutgoingMessages::send(const std::shared_ptr<PvPStatus> &challenge, const QString &text,
                            const QString &quizContext) {
    const QJsonValue quiz = _game.quizController->getQuizContextForChat(quizContext);
    const LumoChat *chat = chatWith(challenge->opponentId);
    const UnsentTexts::Text written{text, quizContext, latestIn(chat)};
    unsent(challenge->opponentId).add(written);
    const Entry entry =
        _underWay.insert(_underWay.end(), {challenge, written, challenge->chatStatus,
                                           &PendingConfirmationMessage::createForDisplaying(text, quiz)});
    const LumoUser *opponent = UserService::instance().getCachedUserById(challenge->opponentId);
    if (!chat) // nothing may be charged for it
        World::current().clock.after(0, _game.ofPlayer.guard([this, entry] { fail(entry); }));
    else if (_game.isCurrentUserVip() || opponent->hasVIP() || !_allowed.extract(challenge->opponentId).empty())
        deliver(entry, quiz);
    else
        ask(entry);
}

void OutgoingMessages::ask(Entry entry) {
    QJsonObject form{
        {"userId", _game.getUserId()}, {"opponentId", entry->challenge->opponentId}, {"message", entry->text.text}};
    if (!entry->text.quizContext.isEmpty())
        form["contextQuizDate"] = entry->text.quizContext;
    _game.serverCallManager.sendMessage(
        form,
        [this, entry](const JsonReader &answer) {
            if (answer.isSent("error"))
                fail(entry);
            else
                deliver(entry, answer.value("context"));
        },
        [this, entry] { fail(entry); });
}

void OutgoingMessages::deliver(Entry entry, const QJsonValue &context) {
    LumoChat *chat = chatWith(entry->challenge->opponentId);
    if (!chat)
        return failAllowed(entry);
    // One that comments a quiz comes with the news of the quiz, which notifies the opponent already.
    const bool commentsQuiz = context.isObject();
    auto &message = LumoTextMessage::createForSending(*chat, entry->text.text);
    _game.ofPlayer
        .guard(commentsQuiz ? ChatService::instance().sendMessage(message, context, false)
                            : ChatService::instance().sendMessage(message))
        .onSuccess([this, entry] { finish(entry); })
        .onError([this, entry, &message] { onUndelivered(entry, message); });
}

// The platform may have the text all the same, when only its answer was lost.
void OutgoingMessages::onUndelivered(Entry entry, LumoMessage &message) {
    constexpr double PATIENCE = 10'000;
    const QString opponentId = entry->challenge->opponentId;
    LumoChat *chat = chatWith(opponentId);
    if (!chat) { // the contact has gone meanwhile
        ChatService::instance().deletePendingMessage(message);
        return failAllowed(entry);
    }
    const auto newest = ChatService::instance().getMessages(*chat, false, true).copy();
    _game.ofPlayer.guard(newest.unless(FutureTimer::delay(PATIENCE))).onResult([=, this, &message] {
        // Once it is found stored, it has its id from there. Another one with the same words is no proof.
        if (!message.id().isEmpty())
            return finish(entry);
        ChatService::instance().deletePendingMessage(message); // or it would pass for the next one with these words
        UnsentTexts kept = unsent(opponentId);
        kept.remove(entry->text);
        entry->text.after = std::max(entry->text.after, lastSaid(*chat, entry->text.text, opponentId)); // another time
        kept.add(entry->text);
        failAllowed(entry);
    });
}

void OutgoingMessages::failAllowed(Entry entry) {
    _allowed.insert(entry->challenge->opponentId);
    fail(entry);
}

void OutgoingMessages::finish(Entry entry) {
    const QString opponentId = entry->challenge->opponentId;
    unsent(opponentId).remove(entry->text);
    _underWay.erase(entry);
    if (OpenConversation *open = _game.chatController->openConversationWith(opponentId))
        open->show(OpenConversation::Scroll::ToBottom);
}

void OutgoingMessages::fail(Entry entry) {
    const Outgoing failed = *entry;
    _underWay.erase(entry);
    failed.challenge->chatStatus = failed.before;
    const QString &opponentId = failed.challenge->opponentId;
    OpenConversation *open = _game.chatController->openConversationWith(opponentId);
    if (!open)
        return _game.profileScreens.showSendMessageError(); // which can send one, too
    open->show(OpenConversation::Scroll::ToBottom);
    if (_game.chatScreens.undoLastMessage(failed.text.text, failed.text.quizContext))
        unsent(opponentId).remove(failed.text);
}

void OutgoingMessages::giveBackUnsent(const QString &opponentId) {
    const LumoChat *chat = chatWith(opponentId);
    UnsentTexts kept = unsent(opponentId);
    for (const UnsentTexts::Text &text : kept.all()) {
        const bool isUnderWay = std::ranges::any_of(_underWay, [&](const Outgoing &outgoing) {
            return outgoing.challenge->opponentId == opponentId && outgoing.text == text;
        });
        if (!isUnderWay && ((chat && lastSaid(*chat, text.text, opponentId) > text.after) ||
                            _game.chatScreens.undoLastMessage(text.text, text.quizContext)))
            kept.remove(text);
    }
}
