#include "logic/managers/PushNotificationManager.h"

#include "logic/controller/ChatController.h"
#include "logic/Game.h"
#include "logic/GameConfig.h"
#include "logic/Logger.h"
#include "platform/data/Json.h"
#include "platform/data/Loose.h"

PushNotificationManager::PushNotificationManager() {
    if (_device)
        _life.add(_device->status, [this](const QString &code, const QString &text) { onStatus(code, text); });
}

void PushNotificationManager::askForPushNotificationToken() {
    call("registerPush", {GameConfig::GOOGLE_PLAY_ACCOUNT.value()});
    call("fetchStarterNotification", {}); // the one that has opened the game
}

void PushNotificationManager::sendLocalNotification(const QString &text, qint64 time, Recurrence recurrence, int id) {
    QVariantList arguments{text, time, "Trivella", int(recurrence)};
    if (id != DEFAULT_LOCAL_NOTIFICATION_ID)
        arguments << id;
    else
        cancelLocalNotification(); // or the former one would come as well, again and again
    call("sendLocalNotification", arguments);
}

void PushNotificationManager::cancelLocalNotification(int id) {
    call("cancelLocalNotification", id == DEFAULT_LOCAL_NOTIFICATION_ID ? QVariantList() : QVariantList{id});
}

QString PushNotificationManager::chatSender(const QString &notification) {
    const QJsonObject all = parseJson(notification).value_or(QJsonValue()).toObject();
    const QJsonObject data = all.contains("ctx") ? all["ctx"].toObject() : all;
    return data["type"] == "chat" ? loose::text(data["sender"]) : QString();
}

void PushNotificationManager::onStatus(const QString &code, const QString &text) {
    static const QStringList NOTIFICATIONS{"APP_STARTING_FROM_NOTIFICATION",
                                           "APP_BROUGHT_TO_FOREGROUND_FROM_NOTIFICATION",
                                           "NOTIFICATION_RECEIVED_WHEN_IN_FOREGROUND"};
    if (code == "TOKEN_SUCCESS")
        Game::instance().deviceToken = text;
    else if (code == "TOKEN_FAIL")
        Logger::info("No push notifications", text);
    else if (NOTIFICATIONS.contains(code))
        if (const QString sender = chatSender(text); !sender.isEmpty())
            Game::instance().chatController->refreshMessagesFromNotif(sender);
}

void PushNotificationManager::call(const QString &method, const QVariantList &arguments) {
    if (_device)
        _device->call(method, arguments);
}
