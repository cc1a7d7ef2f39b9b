#pragma once
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoTextMessage.h"

class LumoConnection;

// What is known here of the conversations, and how the platform's payloads become part of it.
class ChatRecords {
public:
    std::vector<LumoChat *> getCachedChats() const;
    std::vector<LumoConnection *> getCachedChatConnections() const;
    // Those that a list of conversations shows.
    std::vector<LumoConnection *> getCachedDisplayedChatConnections() const;
    int unreadChatCount() const;
    // The number of unread messages of a chat has changed.
    Signal<> updatedUnreadChats;

    // Samples to lay out a screen with, known to nobody else.
    LumoChat &typicalChat() const;
    LumoTextMessage &typicalMessage() const;

    // Takes a payload in.
    LumoChat *processChatData(const QJsonObject &payload, LumoConnection &connection);
    // The record may exist, for a message that was sent from here. None for a payload that lacks something, or of an
    // unknown kind.
    LumoMessage *processMessageData(const QJsonObject &payload, LumoChat &chat, LumoMessage *existing = nullptr);
};
