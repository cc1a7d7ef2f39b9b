#pragma once
#include "ui/chat/messages/ChatSlot.h"

// A message from another app of the maker. What only that app can show is told in words, and a tap opens the app.
class ChatSlotParlezo final : public ChatSlot {
public:
    ChatSlotParlezo(bool isUser, const LumoMessage &message, const QString &playername, const QString &opponentName,
                    const PvPStatus &challenge);

private:
    // The smileys of the messenger are tags in the text.
    std::shared_ptr<Text> addTextWithSmileys(const QString &text);
    void addSmiley(const Text &text, int place, const QString &name);
    QSizeF addMedia(const LumoMessage &message, const QString &opponentName);
};
