#pragma once
#include "lumosdk/utils/Future.h"

class LumoUser;

// Push notifications: to this device, and to other users.
class NotificationService {
public:
    static NotificationService &instance();

    // Registers this device by itself; `ClientService::clientInit` does it on its way.
    Future<QJsonObject> setPushToken(const QString &token) const;

    // Also by the social network, unless told otherwise.
    Future<QJsonObject> sendNotification(const LumoUser &recipient, const QString &message, bool useFacebook = true,
                                         bool hasContent = false) const;
};
