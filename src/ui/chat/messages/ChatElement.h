#pragma once
#include "platform/text/Text.h"

// An entry of a conversation as it shows: a message, or a row between them. It is drawn round the middle of the page,
// from its upper edge on.
class ChatElement : public Node {
public:
    // When something was sent, in seconds since 1970 (0 is right now), and where another app has sent it, from which.
    static QString getDisplayedTimeFromTimestamp(double timestamp, const QString &fromApp = {});
    // Of the element, if it tells one.
    void refreshTime();

protected:
    ChatElement() { keptAsPicture = true; }

    // A grey row across the page, which tells something of the two players.
    Text &addContextRow(const QString &text);
    void addTimeTextfield(double timestamp, const QString &fromApp = {});
    // This share of its width lies left of the place.
    void placeTime(QPointF place, double share);

private:
    std::shared_ptr<Text> _time;
    double _timestamp = 0, _timeX = 0, _timeShare = 0;
    QString _fromApp;
};
