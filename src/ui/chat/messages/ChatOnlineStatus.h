#pragma once
#include "ui/chat/messages/ChatElement.h"

// Tells that the opponent is there.
class ChatOnlineStatus final : public ChatElement {
public:
    explicit ChatOnlineStatus(const QString &opponentName);
};
