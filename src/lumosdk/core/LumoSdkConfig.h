#pragma once
#include <QString>

// What the app tells the SDK about itself, once.
struct LumoSdkConfig {
    static constexpr auto API_VERSION = "1.4.0";

    QString appId;
    QString clientType; // edition and kind of build, such as "free_prod"
    QString clientVersion;
    QString serverUrl; // of the platform, without a slash at its end
    QString passwordSuffix = {};
    QString graphApiUrl = {}; // of Facebook

    // Null without an id.
    QString facebookPicture(const QString &facebookId) const {
        return facebookId.isEmpty() ? QString() : graphApiUrl + '/' + facebookId + "/picture/";
    }
};
