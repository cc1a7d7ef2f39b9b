#pragma once
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "lumosdk/utils/Future.h"

class LumoConnection;

// The conversations of the signed-in user.
class ChatService {
public:
    static ChatService &instance();

    // One after another, in the order of the calls. Fails with a code of the platform, and the message then waits among
    // the pending ones of its chat until it is sent again or comes back from the platform.
    Future<LumoChat *> sendMessage(LumoMessage &message, const QJsonValue &appData = {}, bool canNotify = true);
    // The newest ones. Without a connection it succeeds with what is here.
    Future<LumoChat *> getMessages(LumoChat &chat, bool markAsRead = true);
    Future<LumoChat *> getMessagesOlderThan(const LumoMessage &message);
    Future<LumoChat *> markAsRead(LumoChat &chat);

    int unreadChatCount() const;
    // The number of unread messages of a chat has changed.
    Signal<> updatedUnreadChats;

    // Takes a payload in.
    LumoChat *processChatData(const QJsonObject &payload, LumoConnection &connection);
    // The record may exist, for a message that was sent from here. None for a payload that lacks something, or of an
    // unknown kind.
    LumoMessage *processMessageData(const QJsonObject &payload, LumoChat &chat, LumoMessage *existing = nullptr);

private:
    enum class Page { Newest, Older };
    Future<LumoChat *> fetchPage(LumoChat &chat, const QJsonObject &payload, Page page);
    Future<LumoChat *> send(LumoMessage &message, const QJsonObject &payload);

    Future<LumoChat *> _lastSend = Future<LumoChat *>::completed();
};
