#pragma once
#include "logic/managers/IPushNotificationManager.h"
#include "util/Context.h"

// Notices on phones. One that tells of a chat message brings an open conversation up to date.
class PushNotificationManager final : public IPushNotificationManager {
public:
    PushNotificationManager();

    void askForPushNotificationToken(std::function<void()> onToken = {}) override;
    void setIsAppInForeground(bool isInForeground) override { _device.setIsAppInForeground(isInForeground); }
    void setBadgeNumberValue(int number) override { _device.setBadgeNumberValue(number); }

    void sendLocalNotification(const QString &text, qint64 time, Recurrence recurrence = Recurrence::None,
                               int id = DEFAULT_LOCAL_NOTIFICATION_ID) override;
    void cancelLocalNotification(int id = DEFAULT_LOCAL_NOTIFICATION_ID) override {
        _device.cancelLocalNotification(id);
    }

    // Who has written the chat message that this notification tells of; empty when it tells of something else.
    static QString chatSender(const QJsonObject &notification);

private:
    void onEvent(const PushNotificationEvent &event);

    PushNotification &_device = PushNotification::instance();
    std::function<void()> _onToken;
    Context _life;
};
