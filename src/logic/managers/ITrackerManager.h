#pragma once
#include <QJsonObject>

// Tells the analytics service how the game is used. By itself it is not there.
class ITrackerManager {
public:
    virtual ~ITrackerManager() = default;

    // Once, at the start: picks the key of this edition, and begins the first session.
    virtual void init() {}
    // A session lasts as long as the player looks at the game.
    virtual void startSession() {}
    virtual void stopSession() {}

    virtual void logEvent(const QString &name, const QJsonObject &properties = {}) {}
    virtual void startTimedEvent(const QString &name) {}
    virtual void stopTimedEvent(const QString &name) {}
    virtual void logError(const QString &id, const QString &message) {}

    virtual void setUserId(const QString &id) {}
    virtual void setUserInfo(int age, const QString &gender) {}
};
