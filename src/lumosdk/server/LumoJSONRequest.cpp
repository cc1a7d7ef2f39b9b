/*
 * Sends requests whose answers are parsed as JSON, and turns a body that cannot be parsed into a
 * failure.
 */
#include "lumosdk/server/LumoJSONRequest.h"

#include "platform/data/Json.h"

#include <QJsonDocument>

LumoURLRequest::Outcome LumoJSONRequest::read(const HttpAnswer &answer) {
    // Nearly all are objects, some of them very long.
    if (const auto document = QJsonDocument::fromJson(answer.body); document.isObject())
        return LumoURLRequest::Outcome::Right(document.object());
    // Arrays come here too, as does text that fromJson rejects with a null document.
    QString problem;
    const auto value = parseJson(answer.text(), &problem);
    return value ? LumoURLRequest::Outcome::Right(*value)
                 : LumoURLRequest::Outcome::Left({QString(), {{"message", problem}}});
}

LumoURLRequest LumoJSONRequest::call(const QString &url, const QJsonObject &payload, HttpRequest::Method method,
                                     double timeout) {
    // Static, because the request keeps a reference to its kind and lives on after this call.
    static constexpr LumoURLRequest::Kind KIND{read};
    const LumoURLRequest request(KIND, url, payload, method);
    request.send(timeout);
    return request;
}
