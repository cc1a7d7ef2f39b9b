#pragma once
#include "lumosdk/utils/Future.h"

// What the platform's sign-in needs of the social network.
class IFacebook {
public:
    virtual ~IFacebook() = default;
    // Fail with CANCELLED_BY_USER when the player cancels, else with the network's own text.
    virtual Future<> loginWithFacebook() = 0;
    virtual Future<> pairWithFacebook() = 0;
    virtual void logout() = 0;
    // Empty without a log-in.
    virtual QString getAccessToken() const = 0;
    // The player's profile with at least the `id`.
    virtual Future<QJsonObject> getMyUserInfo(const QStringList &fields = {}) = 0;
};
