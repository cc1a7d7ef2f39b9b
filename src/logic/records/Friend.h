#pragma once
#include "platform/data/JsonReader.h"

class PvPStatus;

// Somebody who can be challenged or invited: a friend in the social network, a contact of the platform, or both.
class Friend {
public:
    // Each adds what it knows.
    void fillWithFbData(const JsonReader &json, bool playing);
    void fillWithLumoSdkData(const JsonReader &json);
    void fillWithPvpStatusData(const PvPStatus *pvpStatus);

    QString facebookId, opponentId; // the second is that of the player
    QString firstName, lastName;    // a blank for a missing last name
    QString pictureUrl;
    double lastConnection = 0; // to any app of the family, seconds since 1970
    bool isPlaying = false;
    bool isPlayingAgainstUser = false, isWaitingForHisTurn = false, isVip = false; // by the challenge with the player

    bool startWithEnglishLetter() const;
    QString getFullName() const { return firstName + ' ' + lastName; }
    QString getPlayingName() const { return getFbName(firstName, lastName); }

    // A name that fits where there is little room.
    static QString getFbName(const QString &firstName, const QString &lastName);
};
