#include "lumosdk/services/chat/ChatService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/chat/messageKinds.h"
#include "lumosdk/services/connection/LumoConnection.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/data/Json.h"
#include "platform/World.h"

#include <QStringBuilder>

ChatService &ChatService::instance() {
    return World::current().get<ChatService>();
}

int ChatService::unreadChatCount() const {
    const auto chats = Store::instance().getModelsOfType<LumoChat>();
    return int(std::ranges::count_if(chats, [](const LumoChat *chat) { return chat->nbUnread() > 0; }));
}

static Future<QJsonObject> callChat(const LumoChat &chat, const QStringList &path, const QJsonObject &payload,
                                    double timeout = 0) {
    return LumoSDKRequest::call(chat.connection()->path() + path, payload, timeout);
}

static void tell(LumoChat &chat) {
    Store::instance().updateModel(chat);
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

Future<LumoChat *> ChatService::sendMessage(LumoMessage &message, const QJsonValue &appData, bool canNotify) {
    if (!message.chat() || !loose::flag(message.content()))
        return Future<LumoChat *>::failed(LumoSdkErrors::MESSAGE_NOT_PREPARED_FOR_SENDING);
    if (message.status() == LumoMessage::MESSAGE_STATUS_PENDING ||
        message.status() == LumoMessage::MESSAGE_STATUS_SUCCESS)
        return Future<LumoChat *>::failed(LumoSdkErrors::MESSAGE_ALREADY_SENT);
    message.chat()->pushPending(message);
    const QJsonObject payload{{"type", message.type()},
                              {"data", message.content()},
                              {"appData", appData},
                              {"canNotify", canNotify},
                              {"sentStamp", message.sentAtString()}};
    _lastSend = _lastSend.chainResult([=, this, &message, sender = Lumo::me()] {
        // A message that has waited never goes out in the name of the next player.
        return sender && Lumo::me() == sender ? send(message, payload)
                                              : Future<LumoChat *>::failed(LumoSdkErrors::REQUEST_PURGED);
    });
    return _lastSend.onError([&message] { message.showStatus(LumoMessage::MESSAGE_STATUS_FAILED); });
}

Future<LumoChat *> ChatService::send(LumoMessage &message, const QJsonObject &payload) {
    constexpr double PATIENCE = 30'000;
    LumoChat &chat = *message.chat();
    return callChat(chat, {"message", "send"}, payload, PATIENCE)
        .chain([this, &message, &chat](const QJsonObject &answer) {
            // It has an id when a page or a live message has brought it before this answer.
            LumoMessage *stored =
                processMessageData(answer["message"].toObject(), chat, message.id().isEmpty() ? &message : nullptr);
            if (!stored)
                return Future<LumoChat *>::failed(LumoSdkErrors::SERVER_ERROR);
            stored->setStatus(LumoMessage::MESSAGE_STATUS_SUCCESS);
            chat.dropPending(message);
            chat.addMessage(*stored, LumoChat::Origin::Sent);
            tell(chat);
            return chat.messages().size() > 1 ? Future<LumoChat *>::completed(&chat) : getMessages(chat);
        });
}

Future<LumoChat *> ChatService::getMessages(LumoChat &chat, bool markAsRead) {
    return fetchPage(chat, {{"markAsRead", markAsRead}}, Page::Newest)
        .chainResult([&chat](const Either<LumoChat *> &result) {
            const bool isPurged = result.isLeft() && result.getLeft().type() == LumoSdkErrors::REQUEST_PURGED;
            return isPurged ? Future<LumoChat *>::failed(result.getLeft()) : Future<LumoChat *>::completed(&chat);
        });
}

Future<LumoChat *> ChatService::getMessagesOlderThan(const LumoMessage &message) {
    constexpr double JUST_ABOVE = .001; // so the page joins what is here
    return fetchPage(*message.chat(), {{"olderThan", loose::text(message.sentAt() + JUST_ABOVE)}}, Page::Older);
}

Future<LumoChat *> ChatService::fetchPage(LumoChat &chat, const QJsonObject &payload, Page page) {
    return callChat(chat, {"message", "get"}, payload).map([this, &chat, page](QJsonObject answer) {
        LumoChat::Messages messages;
        for (const QJsonValue &entry : answer.take("messages").toArray())
            if (LumoMessage *message = processMessageData(entry.toObject(), chat))
                messages.push_back(message);
        std::ranges::sort(messages, std::greater(), &LumoMessage::sentAt);
        for (LumoMessage *message : messages)
            if (message != messages.back())
                message->prevMsgState = LumoMessage::PREV_STATE_IN_DB;
            else if (answer.contains("hasMore") && !loose::flag(answer["hasMore"]))
                message->prevMsgState = LumoMessage::PREV_STATE_NULL;
        chat.addPage(messages);
        if (page == Page::Newest)
            chat.dropBehindGap();
        processChatData(answer, *chat.connection());
        tell(chat);
        return &chat;
    });
}

Future<LumoChat *> ChatService::markAsRead(LumoChat &chat) {
    if (chat.nbUnread() == 0)
        return Future<LumoChat *>::completed(&chat);
    if (!chat.latestMessage())
        return Future<LumoChat *>::failed(LumoSdkErrors::INVALID_INPUT);
    const QJsonObject payload{{"messageSentAt", chat.latestMessage()->sentAtString()}};
    return callChat(chat, {"message", "read"}, payload).map([this, &chat] {
        chat.setRead();
        LumoSignalQueue::instance().queueSignal(updatedUnreadChats);
        tell(chat);
        return &chat;
    });
}

LumoChat *ChatService::processChatData(const QJsonObject &payload, LumoConnection &connection) {
    auto &store = Store::instance();
    auto &chat = store.findOrCreate<LumoChat>(connection.id());
    chat.setConnection(connection);
    const QJsonArray messages = payload[u"messages"].toArray(); // one that may change would be copied
    for (const QJsonValue &entry : messages)
        if (LumoMessage *message = processMessageData(entry.toObject(), chat))
            chat.addMessage(*message);
    if (LumoMessage *latest = processMessageData(payload[u"latestMessage"].toObject(), chat))
        chat.setLatest(*latest);
    chat.takeState(payload);
    store.updateModel(chat);
    return &chat;
}

LumoMessage *ChatService::processMessageData(const QJsonObject &payload, LumoChat &chat, LumoMessage *existing) {
    const QJsonValue time = payload[u"sentAt"];
    const QString sentAt = loose::text(time), sender = loose::text(payload[u"fromUserId"]);
    if (sentAt.isEmpty() || sender.isEmpty())
        return nullptr;
    LumoMessage *message = messageOfKind(payload, sentAt % ':' % sender, existing);
    if (!message)
        return nullptr;
    auto &store = Store::instance();
    message->setChat(chat);
    message->setSender(store.findOrCreate<LumoProfile>(sender));
    message->setSentAt(loose::real(time), sentAt);
    if (payload.contains(u"status"))
        message->setStatus(LumoMessage::MESSAGE_STATUS_SUCCESS);
    if (const QString app = loose::text(payload[u"fromApp"]); !app.isEmpty())
        message->setApp(store.findOrCreate<LumoApp>(app));
    message->takeContent(payload[u"data"]);
    message->take(payload);
    store.updateModel(*message, Store::Write::No);
    return message;
}
