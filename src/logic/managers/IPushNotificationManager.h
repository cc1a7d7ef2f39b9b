#pragma once
#include "platform/bridges/PushNotification.h"

// Notices that reach the player while the game is not open. By itself it is not there.
class IPushNotificationManager {
public:
    using Recurrence = PushNotification::Recurrence;
    static constexpr int DEFAULT_LOCAL_NOTIFICATION_ID = 0;

    virtual ~IPushNotificationManager() = default;

    // The token goes to `Game::deviceToken` when it has come; then the callback is told, once.
    virtual void askForPushNotificationToken(std::function<void()> onToken = {}) {}
    virtual void setIsAppInForeground(bool isInForeground) {}
    // On the app's icon.
    virtual void setBadgeNumberValue(int number) {}

    // The device shows it by itself; the time is in seconds since 1970. It takes the place of the one with the same id.
    virtual void sendLocalNotification(const QString &text, qint64 time, Recurrence recurrence = Recurrence::None,
                                       int id = DEFAULT_LOCAL_NOTIFICATION_ID) {}
    virtual void cancelLocalNotification(int id = DEFAULT_LOCAL_NOTIFICATION_ID) {}
};
