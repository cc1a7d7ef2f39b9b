/*
 * Builds the requests that register this device for push notifications and that send one to
 * another user. It keeps no state, and both methods hand the platform's answer on as it comes.
 */
#include "lumosdk/services/client/NotificationService.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/LumoTools.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/account/LumoMe.h"
#include "platform/World.h"

NotificationService &NotificationService::instance() {
    return World::current().get<NotificationService>();
}

// The payload starts with the token and the client type. `applyDevice` works on the same object,
// so it has to run before the request is made.
Future<QJsonObject> NotificationService::setPushToken(const QString &token) const {
    QJsonObject payload{{"deviceToken", token}, {"appBuildKind", Lumo::settings().clientType}};
    LumoTools::instance().applyDevice(payload);
    return LumoSDKRequest::call("/client/device/login", payload);
}

// The sender's id is part of the payload, so without a signed-in user this logs a warning and
// fails at once, and no request goes out.
Future<QJsonObject> NotificationService::sendNotification(const LumoUser &recipient, const QString &message,
                                                          bool useFacebook, bool hasContent) const {
    const LumoMe *me = Lumo::me();
    if (!me) {
        LUMO_LOG.warn("must be logged in to send a push notification");
        return Future<QJsonObject>::failed();
    }
    return LumoSDKRequest::call("/client/notification/send", {
                                                                 {"recipientId", recipient.id()},
                                                                 {"text", message},
                                                                 {"useFacebook", useFacebook},
                                                                 {"senderId", me->id()},
                                                                 {"hasContent", hasContent},
                                                             });
}
