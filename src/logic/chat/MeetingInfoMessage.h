#pragma once
#include "lumosdk/services/chat/LumoMessage.h"

// Stands in a conversation where the two players have met.
class MeetingInfoMessage final : public LumoMessage {
public:
    explicit MeetingInfoMessage(QString id)
        : LumoMessage(std::move(id), {}) {}
    // The date in seconds since 1970, as the game server spells it. Begun by the player with that id.
    static MeetingInfoMessage &createForDisplaying(const QString &meetingType, const QString &date, const QString &by);

    // Of the text that tells the signed-in player how they met.
    QString getMeetingTextKey(const QString &userId) const;
    // 0 when it is not known, not a number when it is misspelled.
    double getTimestamp() const;

private:
    QString _meetingType, _date, _by;
};
