#pragma once
#include "lumosdk/utils/ServerError.h"

#include <functional>

// What the app tells the SDK about itself, once.
struct LumoSdkConfig {
    static constexpr auto API_VERSION = "1.4.0";
    static constexpr auto DEVICE_ID_SALT = "com.orbwell.ids"; // another one makes another id of a device
    static constexpr auto ENVIRONMENT_DEV = "dev", ENVIRONMENT_TEST = "test", ENVIRONMENT_STAGE = "stage",
                          ENVIRONMENT_PROD = "prod";

    QString appId;
    QString clientType; // edition and kind of build, such as "free_prod"
    QString clientVersion;
    // Of the platform, without a slash at its end. Where it says "{environment}", the name of that goes in.
    QString serverUrl;
    QString passwordSuffix = {};
    QString graphApiUrl = {}; // of Facebook

    QString environment = ENVIRONMENT_PROD;
    QString stagingUrl = {};         // of the platform's "stage", if that has an address of another form
    QString hostPrefix = "https://"; // stands before the host of an app's own server
    // Hears of the failure of each `ServerRequest`, before its caller does.
    std::function<void(const ServerError &)> genericErrorHandler = {};
    bool chatSync = false;  // keeps the messages of chats on the device, too
    bool loadLocal = false; // begins with all records of the last run, but for messages; else with its user alone

    // Null without an id.
    QString facebookPicture(const QString &facebookId) const {
        return facebookId.isEmpty() ? QString() : graphApiUrl + '/' + facebookId + "/picture/";
    }
};
