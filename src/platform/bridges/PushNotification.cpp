/*
 * Turns calls into messages to the native extension, and the statuses that it reports into events
 * of happened. Without the extension _device is null, so nothing is listened to and the calls end
 * without effect. Statuses with codes that onStatus() does not know are dropped.
 */
#include "platform/bridges/PushNotification.h"

#include "platform/data/Json.h"
#include "platform/Log.h"

PushNotification::PushNotification() {
    if (_device)
        _device->status.add([this](const QString &code, const QString &text) { onStatus(code, text); });
}

void PushNotification::sendLocalNotification(const QString &text, qint64 time, const QString &title,
                                             Recurrence recurrence, int id) {
    QVariantList arguments{text, time, title, int(recurrence)};
    // The id is a fifth argument only when there is one, so the device gets either four or five.
    if (id != 0)
        arguments << id;
    call("sendLocalNotification", arguments);
}

void PushNotification::cancelLocalNotification(int id) {
    call("cancelLocalNotification", id == 0 ? QVariantList() : QVariantList{id});
}

// The device also tells what it does ("LOGGING"), the token included, which belongs in no log.
void PushNotification::onStatus(const QString &code, const QString &text) {
    using Event = PushNotificationEvent;
    static const std::map<QString, Event::Type> NOTIFICATIONS{
        {"COMING_FROM_NOTIFICATION", Event::COMING_FROM_NOTIFICATION_EVENT},
        {"APP_STARTING_FROM_NOTIFICATION", Event::APP_STARTING_FROM_NOTIFICATION_EVENT},
        {"APP_BROUGHT_TO_FOREGROUND_FROM_NOTIFICATION", Event::APP_BROUGHT_TO_FOREGROUND_FROM_NOTIFICATION_EVENT},
        {"NOTIFICATION_RECEIVED_WHEN_IN_FOREGROUND", Event::NOTIFICATION_RECEIVED_WHEN_IN_FOREGROUND_EVENT},
    };
    if (code == "TOKEN_SUCCESS")
        return happened.dispatch({.type = Event::PERMISSION_GIVEN_WITH_TOKEN_EVENT, .token = text});
    if (code == "TOKEN_FAIL")
        return happened.dispatch(
            {.type = Event::PERMISSION_REFUSED_EVENT, .errorCode = "NativeCodeError", .errorMessage = text});
    const auto notification = NOTIFICATIONS.find(code);
    if (notification == NOTIFICATIONS.end())
        return;
    const auto parameters = parseJson(text);
    if (!parameters)
        Log("PushNotification").error("The parameters of a notification are damaged");
    // The event goes out even when the text is damaged. JSON that is no object, such as a list,
    // gives empty parameters too, but without the error.
    happened.dispatch({.type = notification->second, .parameters = parameters.value_or(QJsonValue()).toObject()});
}
