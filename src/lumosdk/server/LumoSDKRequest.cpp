#include "lumosdk/server/LumoSDKRequest.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/data/Json.h"
#include "platform/data/Loose.h"
#include "platform/net/HttpTransport.h"
#include "platform/World.h"

#include <QJsonDocument>

namespace {

using Outcome = Either<QJsonObject>;

struct Call {
    QString address, parameters;
    TriggerFuture<QJsonObject> result = {};
    bool isPurged = false;
};
using CallPtr = std::shared_ptr<Call>;

std::vector<CallPtr> &callsUnderWay() {
    struct List {
        std::vector<CallPtr> calls;
    };
    return World::current().get<List>().calls;
}

Outcome outcomeOf(const Call &call, const HttpAnswer &answer) {
    if (!answer.succeeded())
        return Outcome::Left(Lumo::bridges().networkInfo.isConnected() ? LumoSdkErrors::IO_ERROR
                                                                       : LumoSdkErrors::NOT_CONNECTED);
    if (call.isPurged)
        return Outcome::Left(LumoSdkErrors::REQUEST_PURGED);
    const auto decoded = QJsonDocument::fromJson(answer.body);
    if (!decoded.isObject())
        return Outcome::Left(LumoSdkErrors::SERVER_ERROR);
    QJsonObject fields = decoded.object();
    if (!loose::flag(fields.value("error")))
        return Outcome::Right(fields);
    const QString code = loose::text(fields.take("error"));
    return Outcome::Left({code, fields});
}

// Leaves the list before the callbacks run, since one of them may make the same call again.
void end(const CallPtr &call, const Outcome &outcome) {
    if (call->result.isComplete())
        return;
    if (outcome.isLeft())
        LUMO_LOG.warn("LumoURLRequest -     FAIL", call->address + " - " + outcome.getLeft().type());
    std::erase(callsUnderWay(), call);
    call->result.completeEither(outcome);
}

// Of an answer, for the log: all contacts of a player are millions of characters.
QString beginning(const QByteArray &body) {
    constexpr qsizetype ENOUGH = 20'000;
    return QString::fromUtf8(body.left(ENOUGH)) + (body.size() > ENOUGH ? " ..." : "");
}

void send(const CallPtr &call, const QJsonObject &payload) {
    LUMO_LOG.info("LumoURLRequest -     SEND", call->address + " - " + call->parameters);
    HttpRequest request{.method = HttpRequest::Post, .url = call->address, .fields = payload};
    request.repeatIf = [](const HttpAnswer &answer) {
        return !answer.succeeded() && answer.body.contains("UnexpectedError");
    };
    HttpTransport::instance().send(std::move(request), [call](const HttpAnswer &answer) {
        if (answer.succeeded())
            LUMO_LOG.info("LumoURLRequest - RESPONSE", call->address + " - " + beginning(answer.body));
        else
            LUMO_LOG.warn("LumoURLRequest -   IOERROR",
                          QString("%1 - %2 - attempts: %3").arg(call->address, answer.failure).arg(answer.attempts));
        end(call, outcomeOf(*call, answer));
    });
}

} // namespace

Future<QJsonObject> LumoSDKRequest::call(const QString &path, QJsonObject payload, double timeout) {
    if (const QString token = Lumo::authToken(); !token.isEmpty() && !payload.contains("authToken"))
        payload["authToken"] = token;
    payload["clientVersion"] = Lumo::settings().clientVersion;
    payload["apiVersion"] = LumoSdkConfig::API_VERSION;

    const auto call = std::make_shared<Call>(Call{Lumo::settings().serverUrl + "/api" + path, jsonText(payload)});
    for (const CallPtr &other : callsUnderWay())
        if (other->address == call->address && other->parameters == call->parameters)
            return other->result;

    callsUnderWay().push_back(call);
    send(call, payload);
    if (timeout > 0)
        World::current().clock.after(timeout, [call] { end(call, Outcome::Left(LumoSdkErrors::REQUEST_TIMEOUT)); });
    return call->result;
}

Future<QJsonObject> LumoSDKRequest::call(const QStringList &segments, QJsonObject payload, double timeout) {
    QString path;
    for (const QString &segment : segments) {
        if (segment.isEmpty() || segment == "." || segment == "..")
            return Future<QJsonObject>::failed(LumoSdkErrors::INVALID_INPUT);
        path += '/' + QString::fromLatin1(QUrl::toPercentEncoding(segment));
    }
    return call(path, std::move(payload), timeout);
}

void LumoSDKRequest::purgeCalls() {
    for (const CallPtr &call : std::exchange(callsUnderWay(), {}))
        call->isPurged = true;
}
