#pragma once
#include "platform/text/Text.h"

// An entry of a conversation as it shows: a message, or a row between them. It is drawn round the middle of the page,
// from its upper edge on.
class ChatElement : public Node {
public:
    // When something was sent, in seconds since 1970 (0 is right now), and where another app has sent it, from which.
    static QString getDisplayedTimeFromTimestamp(double timestamp, const QString &fromApp = {});

protected:
    ChatElement() { keptAsPicture = true; }

    // A grey row across the page, which tells something of the two players.
    Text &addContextRow(const QString &text);
    // The caller places it.
    Text &addTimeTextfield(double timestamp, const QString &fromApp = {});
};
