/*
 * Makes the entry that tells how two players met, and derives its text key and its time from the
 * strings stored in it.
 */
#include "logic/chat/MeetingInfoMessage.h"

#include "logic/chat/meetingTextKey.h"
#include "lumosdk/datastore/Store.h"

#include <cmath>

MeetingInfoMessage &MeetingInfoMessage::createForDisplaying(const QString &meetingType, const QString &date,
                                                            const QString &by) {
    auto &message = Store::instance().create<MeetingInfoMessage>({});
    message._meetingType = meetingType;
    message._date = date;
    message._by = by;
    return message;
}

QString MeetingInfoMessage::getMeetingTextKey(const QString &userId) const {
    return meetingTextKey(_meetingType, _by == userId);
}

// Not a number compares false with any time, so `OpenConversation::entries` finds no later message
// and puts a misspelled date last.
double MeetingInfoMessage::getTimestamp() const {
    if (_date.isEmpty())
        return 0;
    bool isNumber = false;
    const double time = _date.toDouble(&isNumber);
    return isNumber ? time : std::nan("");
}
