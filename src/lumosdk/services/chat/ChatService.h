#pragma once
#include "lumosdk/services/chat/ChatRecords.h"
#include "lumosdk/services/chat/LumoDataMessage.h"
#include "lumosdk/utils/Future.h"

// The conversations of the signed-in user.
class ChatService : public ChatRecords {
public:
    static ChatService &instance();

    // One after another, in the order of the calls. Fails with a code of the platform, and the message then waits among
    // the pending ones of its chat until it is sent again or comes back from the platform.
    Future<LumoChat *> sendMessage(LumoMessage &message, const QJsonValue &appData = {}, bool canNotify = true);
    // The same for a file, of which it also tells how much is stored. The files on this device are then removed.
    Future<LumoChat *> sendDataMessage(LumoDataMessage &message, const std::function<void(double)> &onProgress = {});
    // Sends a copy into another conversation.
    Future<LumoChat *> forwardMessage(const LumoMessage &message, LumoChat &chat);
    // Takes back one that is not sent, and says whether it was among the pending ones.
    bool deletePendingMessage(LumoMessage &message);
    // The newest ones, from the platform itself. Fails where it does not answer.
    Future<LumoChat *> fetchNewest(LumoChat &chat, bool markAsRead = true);
    // The same, but without a connection it succeeds with what is here. Unless they are to be fresh, those on the
    // device will do, where the app keeps a copy.
    Future<LumoChat *> getMessages(LumoChat &chat, bool markAsRead = true, bool forceRefresh = true);
    Future<LumoChat *> getMessagesOlderThan(const LumoMessage &message);
    Future<LumoChat *> markAsRead(LumoChat &chat);
    // Whether the player is notified of new messages.
    Future<QJsonObject> updateChatNotificationSettings(LumoChat &chat, bool enabled);

private:
    enum class Page { Newest, Older };
    static void merge(LumoChat &chat, const LumoChat::Messages &messages, Page page);
    Future<LumoChat *> fetchPage(LumoChat &chat, const QJsonObject &payload, Page page);
    // Each request waits for the message before.
    Future<LumoChat *> sendInTurn(LumoMessage &message, std::function<Future<QJsonObject>()> request);
    Future<LumoChat *> takeSent(LumoMessage &message, const QJsonObject &payload);

    Future<LumoChat *> _currPendingMessage = Future<LumoChat *>::completed(); // the last one
};
