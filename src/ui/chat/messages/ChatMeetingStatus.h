#pragma once
#include "ui/chat/messages/ChatElement.h"

class MeetingInfoMessage;

// How the two players have met, and when.
class ChatMeetingStatus final : public ChatElement {
public:
    ChatMeetingStatus(const MeetingInfoMessage &message, const QString &opponentName);
};
