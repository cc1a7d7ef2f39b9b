#pragma once
#include "lumosdk/server/LumoURLRequest.h"

class LumoApp;

// Calls to the server that an app of the family has of its own. Succeed with the value of the answer.
class LumoServerRequest {
public:
    // Without an app: this one's server. The payload gains a token, unless it brings its own, and the versions. Equal
    // calls under way are sent once and share the answer.
    static LumoURLRequest call(const QString &path, const QJsonObject &payload = {}, const LumoApp *app = nullptr,
                               HttpRequest::Method method = HttpRequest::Post, double timeout = 0);

    // The address beneath which an app's server answers; null when it has none.
    static QString addressOf(const LumoApp *app);
    // What the server of an app knows the user by: each has a token of its own.
    static QString tokenFor(const LumoApp &app);
    static QJsonObject withCommonFields(QJsonObject payload, const QString &token);
    // The value of an answer, unless it names an `error`: that is the code, and the other members are the data.
    static LumoURLRequest::Outcome read(const HttpAnswer &answer);

private:
    friend class LumoSDKRequest;
    static LumoURLRequest send(const QString &address, const QJsonObject &payload, const QString &token,
                               HttpRequest::Method method, double timeout);
    static void purgeCalls();
};
