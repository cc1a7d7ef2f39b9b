/*
 * Sends calls to app servers, and those of LumoSDKRequest, through one queue. An address and a
 * token are chosen first, then the common fields join the payload, and the queue compares the
 * finished request with those under way. Answers come back through `read`, which tells a value
 * from an error that the server names.
 */
#include "lumosdk/server/LumoServerRequest.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/server/LumoJSONRequest.h"
#include "lumosdk/server/RequestQueue.h"
#include "lumosdk/services/app/LumoApp.h"
#include "platform/data/Loose.h"
#include "platform/World.h"

namespace {

constexpr LumoURLRequest::Kind CALL{LumoServerRequest::read};

RequestQueue &calls() {
    // A type of its own gives these calls a queue in the World apart from that of other users of
    // RequestQueue.
    struct Calls : RequestQueue {};
    return World::current().get<Calls>();
}

} // namespace

LumoURLRequest LumoServerRequest::call(const QString &path, const QJsonObject &payload, const LumoApp *app,
                                       HttpRequest::Method method, double timeout) {
    if (!app)
        app = Lumo::app();
    const QString address = addressOf(app);
    // An address that is not null also proves that `app` is not null, which tokenFor needs.
    if (!address.isNull())
        return send(address + path, payload, tokenFor(*app), method, timeout);
    LUMO_LOG.error("LumoServerRequest", "app or app.host cannot be null!");
    const LumoURLRequest request(CALL, path, payload, method);
    // Ended without being sent, so the caller still gets a request that reports its failure in the
    // usual way.
    request.end(LumoURLRequest::Outcome::Left("Tried to make a server request before app.host was set"));
    return request;
}

QString LumoServerRequest::addressOf(const LumoApp *app) {
    return app && !app->host().isEmpty() ? Lumo::settings().hostPrefix + app->host() + "/api" : QString();
}

QString LumoServerRequest::tokenFor(const LumoApp &app) {
    return &app == Lumo::app() ? Lumo::authToken() : app.authToken();
}

QJsonObject LumoServerRequest::withCommonFields(QJsonObject payload, const QString &token) {
    // The token becomes part of what the queue compares, so calls with different tokens do not
    // share an answer. The versions below replace any that the caller brought.
    if (!token.isEmpty() && !payload.contains("authToken"))
        payload["authToken"] = token;
    payload["clientVersion"] = Lumo::clientVersion();
    payload["apiVersion"] = LumoSdkConfig::API_VERSION;
    return payload;
}

LumoURLRequest::Outcome LumoServerRequest::read(const HttpAnswer &answer) {
    const auto outcome = LumoJSONRequest::read(answer);
    QJsonObject fields = outcome.getRight().toObject();
    if (!loose::flag(fields.value("error")))
        return outcome;
    // Taken out, so that the code is not repeated in the data: {"error": "FULL", "left": 3} fails
    // with the code "FULL" and the data {"left": 3}.
    const QString code = loose::text(fields.take("error"));
    return LumoURLRequest::Outcome::Left({code, fields});
}

LumoURLRequest LumoServerRequest::send(const QString &address, const QJsonObject &payload, const QString &token,
                                       HttpRequest::Method method, double timeout) {
    return calls().send({CALL, address, withCommonFields(payload, token), method}, timeout);
}

void LumoServerRequest::purgeCalls() {
    calls().purge();
}
