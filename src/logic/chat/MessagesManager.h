#pragma once
#include "logic/chat/OldMessage.h"

// Remembers below which message the opponent shows as online. Also joins the pages in which the game server gave the
// messages before the platform kept them.
class MessagesManager {
public:
    void emptyMessage() { *this = {}; }

    // Empty until the first list has been shown.
    const QString &getLatestMessageIdBeforeOnlineStatus() const { return _latestMessageIdBeforeOnlineStatus; }
    void setLatestMessageIdBeforeOnline(const QString &value) { _latestMessageIdBeforeOnlineStatus = value; }

    // An older page goes before those that are here. The last page also tells how the players met.
    void ingestMessages(const JsonReader &page, const QString &playerId);
    const std::vector<OldMessage> &getMessages() const { return _messages; }

private:
    QString _latestMessageIdBeforeOnlineStatus;
    std::vector<OldMessage> _messages;
    bool _hasOnlineInfo = false;
};
