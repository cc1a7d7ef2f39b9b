#pragma once
#include "lumosdk/server/LumoURLRequest.h"

// Calls to the platform's server.
class LumoSDKRequest {
public:
    // Equal calls under way are sent once and share the answer. The payload gains the token of the signed-in user,
    // unless it brings its own, and the versions. A time-out of 0 waits as long as the connection is alive.
    static Future<QJsonObject> call(const QString &path, const QJsonObject &payload = {}, double timeout = 0);
    // For a path with ids in it, which may come from anywhere: each part stays one segment, whatever it holds, and one
    // that would lead elsewhere fails with INVALID_INPUT.
    static Future<QJsonObject> call(const QStringList &segments, const QJsonObject &payload = {}, double timeout = 0);
    // For who wants to follow the request or to hold it back, or gets another value than an object.
    static LumoURLRequest request(const QString &path, const QJsonObject &payload = {},
                                  HttpRequest::Method method = HttpRequest::Post, double timeout = 0);

    // For a log-out: what is under way still reaches its server, but the answers count for nothing. Those to the apps'
    // own servers, too.
    static void purgeCalls();
};
