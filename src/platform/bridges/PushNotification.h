#pragma once
#include "platform/bridges/NativeExtensions.h"

#include <QJsonObject>

// What the device tells of its notifications.
struct PushNotificationEvent {
    enum Type {
        PERMISSION_GIVEN_WITH_TOKEN_EVENT,
        PERMISSION_REFUSED_EVENT,
        // A notification was tapped, with the game in any state; the next two tell in which.
        COMING_FROM_NOTIFICATION_EVENT,
        APP_STARTING_FROM_NOTIFICATION_EVENT,
        APP_BROUGHT_TO_FOREGROUND_FROM_NOTIFICATION_EVENT,
        NOTIFICATION_RECEIVED_WHEN_IN_FOREGROUND_EVENT,
    };
    Type type;
    QString token = {};
    QString errorCode = {}, errorMessage = {};
    QJsonObject parameters = {}; // of whoever has sent the notification; empty when they are damaged
};

// Notifications of the device: those that come from a server, and those that the game leaves behind for later.
class PushNotification : public NativeBridge<PushNotification> {
public:
    enum class Recurrence { None, Daily, Week, Month, Year };

    PushNotification();

    // Asks the player, if the device has to. The sender is the server's account at the service.
    virtual void registerForPushNotification(const QString &senderId) { call("registerPush", {senderId}); }
    // Has the notification told that the game was started from, if there was one.
    virtual void fetchStarterNotification() { call("fetchStarterNotification"); }
    virtual void setIsAppInForeground(bool isInForeground) { call("setIsAppInForeground", {isInForeground}); }
    // On the app's icon.
    virtual void setBadgeNumberValue(int number) { call("setBadgeNb", {number}); }

    // The time is in seconds since 1970. The id 0 means none.
    virtual void sendLocalNotification(const QString &text, qint64 time, const QString &title, Recurrence recurrence,
                                       int id);
    virtual void cancelLocalNotification(int id);

    Signal<const PushNotificationEvent &> happened;

private:
    void onStatus(const QString &code, const QString &text);
    void call(const QString &method, const QVariantList &arguments = {}) {
        if (_device)
            _device->call(method, arguments);
    }

    const std::shared_ptr<ExtensionContext> _device =
        NativeExtensions::instance().open("com.orbwell.NativePushNotification");
};
