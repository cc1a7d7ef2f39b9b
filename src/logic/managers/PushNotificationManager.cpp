/*
 * Turns events from the device's push service into actions of the game: a token is stored and
 * whoever waits for it is called, a refusal is logged, and a notice of a chat message refreshes
 * the messages from its sender. Listening starts in the constructor. Local notices go the other
 * way, straight to the device.
 */
#include "logic/managers/PushNotificationManager.h"

#include "logic/controller/ChatController.h"
#include "logic/Game.h"
#include "logic/GameConfig.h"
#include "logic/Logger.h"
#include "platform/data/Loose.h"

PushNotificationManager::PushNotificationManager() {
    _life.add(_device.happened, [this](const PushNotificationEvent &event) { onEvent(event); });
}

void PushNotificationManager::askForPushNotificationToken(std::function<void()> onToken) {
    // A call without a callback leaves one from an earlier call waiting.
    if (onToken)
        _onToken = std::move(onToken);
    _device.registerForPushNotification(GameConfig::GOOGLE_PLAY_ACCOUNT);
    _device.fetchStarterNotification();
}

void PushNotificationManager::sendLocalNotification(const QString &text, qint64 time, Recurrence recurrence, int id) {
    if (id == DEFAULT_LOCAL_NOTIFICATION_ID)
        cancelLocalNotification(); // or the former one would come as well, again and again
    _device.sendLocalNotification(text, time, "Trivella", recurrence, id);
}

QString PushNotificationManager::chatSender(const QJsonObject &notification) {
    // The data may lie under "ctx" or at the top: {"ctx": {"type": "chat", "sender": "12"}} and
    // {"type": "chat", "sender": "12"} name the same sender.
    const QJsonObject data = notification.contains("ctx") ? notification["ctx"].toObject() : notification;
    return data["type"] == "chat" ? loose::text(data["sender"]) : QString();
}

void PushNotificationManager::onEvent(const PushNotificationEvent &event) {
    switch (event.type) {
    case PushNotificationEvent::PERMISSION_GIVEN_WITH_TOKEN_EVENT:
        Logger::info("push notification token :"); // itself it belongs in no log
        Game::instance().deviceToken = event.token;
        // Taken out before it runs, so that a second token doesn't call it again and a callback
        // that asks anew can leave another.
        if (const auto onToken = std::exchange(_onToken, {}))
            onToken();
        break;
    case PushNotificationEvent::PERMISSION_REFUSED_EVENT:
        Logger::info("onpush " + event.errorCode, event.errorMessage);
        break;
    case PushNotificationEvent::COMING_FROM_NOTIFICATION_EVENT: // told again by one of the others
        break;
    default:
        if (const QString sender = chatSender(event.parameters); !sender.isEmpty())
            Game::instance().chatController->refreshMessagesFromNotif(sender);
    }
}
