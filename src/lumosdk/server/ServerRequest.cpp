/*
 * Serves the older calls with a queue, log titles and a purge code of their own. `call` and
 * `sdkCall` settle the address and the payload, and the local `send` builds the request, attaches
 * the handlers and passes it to the queue. When an equal request is already under way, the new one
 * is dropped and the caller follows the earlier one.
 */
#include "lumosdk/server/ServerRequest.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/server/LumoServerRequest.h"
#include "lumosdk/server/RequestQueue.h"
#include "lumosdk/utils/F.h"
#include "platform/World.h"

namespace {

constexpr LumoURLRequest::Kind OLDER{
    .read = LumoServerRequest::read,
    .repeatIf =
        [](const HttpAnswer &answer) {
            // An answer that arrived whole is repeated too when it contains both of these texts; a
            // broken one follows the same rule as the default kind.
            return answer.succeeded() ? answer.body.contains("error ") && answer.body.contains("WrongAnswersFormat")
                                      : answer.body.contains("UnexpectedError");
        },
    .purged = ServerRequest::ERROR_PURGED,
    .sent = "Server call    ",
    .answered = "Server callback",
    .broken = "Server Error",
    .failed = "Server Call Aborted",
};

struct OlderCalls {
    RequestQueue queue;
    Signal<> onNetProgress;
};
OlderCalls &olderCalls() {
    return World::current().get<OlderCalls>();
}

Future<QJsonValue> send(const QString &address, const QJsonObject &payload, HttpRequest::Method method,
                        double timeout) {
    const LumoURLRequest request(OLDER, address, payload, method);
    // Comes in addition to the handler that the constructor of LumoURLRequest attaches.
    if (const auto &handle = Lumo::settings().genericErrorHandler)
        request.onError(handle);
    // A dropped request reports no progress, so a part of a shared answer is told once and not
    // once for each caller.
    request.onProgress([] { olderCalls().onNetProgress.dispatch(); });
    const LumoURLRequest sent = olderCalls().queue.send(request, timeout);
    // The queue gave back this very request, so `send` has already set its time-out.
    if (sent == request || timeout == 0)
        return sent;
    // The queue ignores the time-out of a call that joins another. It is applied to a copy, so
    // that when it runs out the shared request goes on for the others.
    return sent.copy().unless(FutureTimer::delay(timeout).map(F::identity(LumoSdkErrors::REQUEST_TIMEOUT)));
}

} // namespace

Future<QJsonValue> ServerRequest::call(const QString &address, const QJsonObject &payload, const LumoApp *app,
                                       HttpRequest::Method method, double timeout) {
    // The payload goes out without token or versions here, so the caller has to supply whatever
    // the server needs.
    if (address.startsWith("http"))
        return send(address, payload, method, timeout);
    const QString server = LumoServerRequest::addressOf(app);
    // Also true for a null `app`, which is not replaced by the current one here; past this point
    // `app` can be dereferenced.
    if (server.isNull()) {
        LUMO_LOG.error("ServerRequest.call", app ? "app.host must not be null" : "app must not be null");
        return Future<QJsonValue>::failed();
    }
    return send(server + address, LumoServerRequest::withCommonFields(payload, LumoServerRequest::tokenFor(*app)),
                method, timeout);
}

Future<QJsonValue> ServerRequest::sdkCall(const QString &path, const QJsonObject &payload, HttpRequest::Method method,
                                          double timeout) {
    return send(Lumo::settings().serverUrl + "/api" + path,
                LumoServerRequest::withCommonFields(payload, Lumo::authToken()), method, timeout);
}

void ServerRequest::purgeCalls() {
    // This queue is apart from the one that LumoSDKRequest::purgeCalls empties, so a log-out has
    // to call both.
    olderCalls().queue.purge();
}

Signal<> &ServerRequest::onNetProgress() {
    return olderCalls().onNetProgress;
}
