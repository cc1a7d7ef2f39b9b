#include "lumosdk/services/chat/ChatRecords.h"

#include "lumosdk/core/LumoLogger.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/chat/messageKinds.h"
#include "lumosdk/services/connection/LumoConnection.h"
#include "lumosdk/services/user/LumoProfile.h"

#include <QStringBuilder>

std::vector<LumoChat *> ChatRecords::getCachedChats() const {
    return Store::instance().getModelsOfType<LumoChat>();
}

std::vector<LumoConnection *> ChatRecords::getCachedChatConnections() const {
    std::vector<LumoConnection *> connections;
    for (const LumoChat *chat : getCachedChats())
        if (chat->connection())
            connections.push_back(chat->connection());
        else
            LUMO_LOG.error("LumoChat(" + chat->id() + ").connection is null!");
    return connections;
}

std::vector<LumoConnection *> ChatRecords::getCachedDisplayedChatConnections() const {
    auto connections = getCachedChatConnections();
    std::erase_if(connections, [](const LumoConnection *one) { return one->isArchived() || !one->hasConversation(); });
    return connections;
}

LumoChat &ChatRecords::typicalChat() const {
    return Store::instance().create<LumoChat>("typicalChat");
}

LumoTextMessage &ChatRecords::typicalMessage() const {
    auto &message = Store::instance().create<LumoTextMessage>("typicalMessage");
    message.setDefaultsForSending(typicalChat(), "bli");
    message.setStatus(LumoMessage::MESSAGE_STATUS_SUCCESS);
    return message;
}

int ChatRecords::unreadChatCount() const {
    const auto chats = getCachedChats();
    return int(std::ranges::count_if(chats, [](const LumoChat *chat) { return chat->nbUnread() > 0; }));
}

LumoChat *ChatRecords::processChatData(const QJsonObject &payload, LumoConnection &connection) {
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

LumoMessage *ChatRecords::processMessageData(const QJsonObject &payload, LumoChat &chat, LumoMessage *existing) {
    const QJsonValue time = payload[u"sentAt"];
    const QString sentAt = loose::text(time), sender = loose::text(payload[u"fromUserId"]);
    if (sentAt.isEmpty() || sender.isEmpty())
        return nullptr;
    LumoMessage *message = messageOfKind(payload, sentAt % ':' % sender, existing);
    if (!message)
        return nullptr;
    auto &store = Store::instance();
    message->update(); // known from now on
    message->setChat(chat);
    message->setSender(store.findOrCreate<LumoProfile>(sender));
    message->setSentAt(loose::real(time), sentAt);
    if (payload.contains(u"status"))
        message->setStatus(LumoMessage::MESSAGE_STATUS_SUCCESS);
    if (const QString app = loose::text(payload[u"fromApp"]); !app.isEmpty())
        message->setApp(store.findOrCreate<LumoApp>(app));
    message->takeContent(payload[u"data"]);
    message->take(payload);
    message->update();
    return message;
}
