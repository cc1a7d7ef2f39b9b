#pragma once
#include "lumosdk/utils/Future.h"

// Calls to the platform's server. They fail with one of `LumoSdkErrors` or another code of the server.
class LumoSDKRequest {
public:
    // Equal calls under way are sent once and share the answer. The payload gains the token of the signed-in user,
    // unless it brings its own, and the versions. A time-out of 0 waits as long as the connection is alive.
    static Future<QJsonObject> call(const QString &path, QJsonObject payload = {}, double timeout = 0);
    // For a path with ids in it, which may come from anywhere: each part stays one segment, whatever it holds, and one
    // that would lead elsewhere fails with INVALID_INPUT.
    static Future<QJsonObject> call(const QStringList &segments, QJsonObject payload = {}, double timeout = 0);

    // For a log-out: what is under way still reaches the server, but its answers count for nothing.
    static void purgeCalls();
};
