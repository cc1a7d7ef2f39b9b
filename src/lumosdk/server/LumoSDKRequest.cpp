/*
 * Puts the address of the platform's server before a path and hands the call to LumoServerRequest,
 * whose queue it shares.
 */
#include "lumosdk/server/LumoSDKRequest.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/server/LumoServerRequest.h"

LumoURLRequest LumoSDKRequest::request(const QString &path, const QJsonObject &payload, HttpRequest::Method method,
                                       double timeout) {
    return LumoServerRequest::send(Lumo::settings().serverUrl + "/api" + path, payload, Lumo::authToken(), method,
                                   timeout);
}

Future<QJsonObject> LumoSDKRequest::call(const QString &path, const QJsonObject &payload, double timeout) {
    // An answer that is no object, such as a list, succeeds as an empty object; `request` gives
    // the value itself.
    return request(path, payload, HttpRequest::Post, timeout).map([](const QJsonValue &answer) {
        return answer.toObject();
    });
}

Future<QJsonObject> LumoSDKRequest::call(const QStringList &segments, const QJsonObject &payload, double timeout) {
    QString path;
    for (const QString &segment : segments) {
        // Percent-encoding leaves dots as they are, so "." and ".." would still move within the
        // path, and an empty part would leave a double slash.
        if (segment.isEmpty() || segment == "." || segment == "..")
            return Future<QJsonObject>::failed(LumoSdkErrors::INVALID_INPUT);
        // A slash within a part is encoded: {"users", "a/b"} becomes "/users/a%2Fb".
        path += '/' + QString::fromLatin1(QUrl::toPercentEncoding(segment));
    }
    return call(path, payload, timeout);
}

void LumoSDKRequest::purgeCalls() {
    LumoServerRequest::purgeCalls();
}
