#pragma once
#include "logic/managers/IPushNotificationManager.h"
#include "platform/bridges/NativeExtensions.h"
#include "util/Context.h"

// Notices on phones. One that tells of a chat message brings an open conversation up to date.
class PushNotificationManager final : public IPushNotificationManager {
public:
    PushNotificationManager();

    void askForPushNotificationToken() override;
    void setIsAppInForeground(bool isInForeground) override { call("setIsAppInForeground", {isInForeground}); }
    void setBadgeNumberValue(int number) override { call("setBadgeNb", {number}); }

    void sendLocalNotification(const QString &text, qint64 time, Recurrence recurrence = Recurrence::None,
                               int id = DEFAULT_LOCAL_NOTIFICATION_ID) override;
    void cancelLocalNotification(int id = DEFAULT_LOCAL_NOTIFICATION_ID) override;

    // Who has written the chat message that this notification tells of; empty when it tells of something else.
    static QString chatSender(const QString &notification);

private:
    void onStatus(const QString &code, const QString &text);
    void call(const QString &method, const QVariantList &arguments);

    const std::shared_ptr<ExtensionContext> _device =
        NativeExtensions::instance().open("com.orbwell.NativePushNotification");
    Context _life;
};
