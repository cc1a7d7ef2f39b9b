#pragma once
#include "lumosdk/server/LumoURLRequest.h"

class LumoApp;

// The requests of the family's older apps: to any address, or to a path beneath "/api" of a server.
class ServerRequest {
public:
    static constexpr auto ERROR_PURGED = "purged";

    // A whole address gets the payload as it is. For a path, the payload gains a token and the versions, and without an
    // app with a server the call fails. Equal calls under way are sent once. A time-out only ends the call that brings
    // it, or all when it was the first.
    static Future<QJsonValue> call(const QString &address, const QJsonObject &payload, const LumoApp *app = nullptr,
                                   HttpRequest::Method method = HttpRequest::Post, double timeout = 0);
    // To the platform's server.
    static Future<QJsonValue> sdkCall(const QString &path, const QJsonObject &payload,
                                      HttpRequest::Method method = HttpRequest::Post, double timeout = 0);
    // For a log-out, as `LumoSDKRequest::purgeCalls`.
    static void purgeCalls();

    // Told whenever a part of any answer has come.
    static Signal<> &onNetProgress();
};
