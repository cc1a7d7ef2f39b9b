/*
 * Sends the game's requests over HTTP and hands the decoded answers to their callbacks. A request
 * normally passes through `call`, which notes player and screen and lets it wait for the version
 * check while the server's address is unknown. `send` then adds token, version and stamp, and
 * `finish` counts changes before `handOver` picks `done` or `failed`. The version check and the
 * ping go straight to `send`. The callbacks hold `this`, so the manager must outlive the requests
 * under way.
 */
#include "logic/server/ServerCallManager.h"

#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/server/Errors.h"
#include "lumosdk/core/Lumo.h"
#include "platform/bridges/NetworkInfoBridge.h"
#include "platform/data/Json.h"
#include "platform/net/HttpTransport.h"
#include "platform/World.h"

namespace {

// Judges the raw body, before any parsing. An answer that arrived is repeated only if it starts as
// an error and names the wrong answers format; a failed one only if its body is exactly
// `UnexpectedError`. So `{"error":"NotEnoughCash"}` is not repeated and reaches the caller as a
// refusal.
bool isWorthRepeating(const HttpAnswer &answer) {
    return answer.succeeded() ? answer.body.startsWith("{\"error") && answer.body.contains(Errors::WRONG_ANSWERS_FORMAT)
                              : answer.body == "UnexpectedError";
}

} // namespace

ServerCallManager::ServerCallManager(IServerCallHost &host)
    : _host(host) {
    _pingTimer.ticked.add([this] { ping(); });
    _pingTimer.start();
}

bool ServerCallManager::hasInternetConnection() const {
    return NetworkInfoBridge::instance().isConnected();
}

void ServerCallManager::checkVersion(Checked checked) {
    _waiting.push_back({std::move(checked), false});
    // `exchange` returns the old flag: of three calls in a row the first sends the request, and
    // the other two just join the queue that its answer serves.
    if (std::exchange(_checkingVersion, true))
        return;
    // Goes past `call`, which would make the check wait for itself. The path must be a whole
    // address, as there is no server address to put before it yet.
    send({.method = HttpRequest::Get,
          .path = GameConfig::CHECK_VERSION_URL,
          .parameters = {{"https", true}, {"isPremium", GameConstants::instance().isPremium}},
          .done = [this](const JsonReader &answer) { onVersionChecked(answer); },
          .failed =
              [this, screen = _host.screenNumber()] {
                  // The entries stay in `_waiting`, so the next check that gets an answer serves
                  // them as well.
                  _checkingVersion = false;
                  // Whoever is on another screen by now waits for it as well, and is told if this fails, too.
                  if (_serverUrl.isEmpty() && screen != _host.screenNumber())
                      checkVersion([](const Version &) {});
              },
          .isAnswerNeeded = true,
          .screen = _host.screenNumber()});
}

void ServerCallManager::onVersionChecked(const JsonReader &answer) {
    _checkingVersion = false;
    const QString serverUrl = answer.text("serverUrl");
    // An answer without an address leaves the one from an earlier check in place.
    const bool isRight = !serverUrl.isEmpty();
    if (isRight)
        _serverUrl = serverUrl;
    else if (answer.text("error") == Errors::DEPRECATED_VERSION)
        Logger::warn("onCheckVersion", "This build is deprecated !");
    else
        Logger::error("onCheckVersion", "unknown response. assert that we have a wrong build version.");
    // The queue is emptied and the flag lowered before the callbacks run, so one of them may call
    // `checkVersion` again without changing the vector that is being looped over.
    for (const Waiting &waiting : std::exchange(_waiting, {}))
        waiting.checked({isRight, answer});
}

void ServerCallManager::get(const QString &path, const QJsonObject &parameters, Done done, Failed failed,
                            OnFailure onFailure) {
    call({HttpRequest::Get, path, parameters, std::move(done), std::move(failed), onFailure});
}

void ServerCallManager::post(const QString &path, const QJsonObject &parameters, Done done, Failed failed,
                             OnFailure onFailure) {
    call({HttpRequest::Post, path, parameters, std::move(done), std::move(failed), onFailure});
}

void ServerCallManager::tell(const QString &path, const QJsonObject &parameters, Ended ended) {
    // The same closure serves as `done` and as `failed`, so `ended` runs once either way, unless a
    // log-out drops the request.
    const auto end = [ended = std::move(ended)] {
        if (ended)
            ended();
    };
    post(
        path, parameters, [end](const JsonReader &) { end(); }, end, OnFailure::Log);
}

void ServerCallManager::change(const QString &path, const QJsonObject &parameters, Done done, Failed failed,
                               OnFailure onFailure) {
    call({.method = HttpRequest::Post,
          .path = path,
          .parameters = parameters,
          .done = std::move(done),
          .failed = std::move(failed),
          .onFailure = onFailure,
          .isChange = true});
}

void ServerCallManager::ask(HttpRequest::Method method, const QString &path, const QJsonObject &parameters, Done done,
                            Failed failed, OnFailure onFailure) {
    call({.method = method,
          .path = path,
          .parameters = parameters,
          .done = std::move(done),
          .failed = std::move(failed),
          .onFailure = onFailure,
          .isAnswerNeeded = true});
}

void ServerCallManager::call(Request request) {
    // During a log-in there is a token, and no player yet.
    request.isOfPlayer = !_host.getUserId().isEmpty() || request.parameters.contains("authToken");
    // Noted when the request is made, not when it is sent, so that time spent waiting for the
    // version check counts as well if the player moves on.
    request.screen = _host.screenNumber();
    if (!_serverUrl.isEmpty())
        return send(request);
    Logger::warn("ServerCallManager called too early", "stacking " + request.path + " request");
    const bool ofPlayer = request.isOfPlayer;
    checkVersion([this, request = std::move(request)](const Version &version) {
        if (version.isRight)
            send(request);
        else if (request.failed)
            request.failed();
    });
    // Relies on `checkVersion` having appended exactly one entry that has not run yet: the last
    // one is then that of this request.
    _waiting.back().isOfPlayer = ofPlayer;
}

void ServerCallManager::send(const Request &request) {
    QJsonObject fields = request.parameters;
    // Only a request that names a user gets the token, and one that brings its own, as during a
    // log-in, keeps it.
    if (!fields.value("userId").toString().isEmpty() && !JsonReader(fields).has("authToken"))
        if (const QString token = _host.getServerToken(); !token.isEmpty())
            fields["authToken"] = token;
    if (!fields.isEmpty())
        fields["version"] = Lumo::clientVersion();

    HttpRequest prepared{
        .method = request.method, .fields = fields, .idleTimeout = 30'000, .repeatIf = isWorthRepeating};
    prepared.url = request.path.startsWith("http") ? request.path : _serverUrl + request.path;
    if (fields.contains("v")) // whoever has given it needs the answer, and may repeat the request
        prepared.pause = 5000;
    else
        prepared.fields["v"] = newStamp();
    // Calls that are over are swept out on the next send; otherwise the list would grow with the
    // requests.
    std::erase_if(_underWay, [](const UnderWay &call) { return call.answer->isRemoved(); });
    _underWay.push_back(
        {HttpTransport::instance().send(std::move(prepared),
                                        [this, request](const HttpAnswer &answer) { finish(request, answer); }),
         request.isOfPlayer});
    // A change that waits for the version check is not counted until it goes out here.
    _changesBegun += request.isChange;
    // A ping must not restart the timer, or the pings would keep themselves going without end.
    if (!request.isPing) {
        _pingTimer.reset();
        _pingTimer.start();
    }
}

// Follows the clock but always rises: if the last stamp was 1000 and the clock still says 1000, or
// was set back to 900, the result is 1001.
qint64 ServerCallManager::newStamp() {
    return _lastSent = std::max(World::current().clock.wallTime(), _lastSent + 1);
}

void ServerCallManager::finish(const Request &request, const HttpAnswer &answer) {
    // Counted before the callback runs, so that a change doesn't see itself as under way. With 2
    // begun and 2 ended before it, `changes()` was 4 and is now 6, which is just what
    // `hasElseChangedSince(4)` allows.
    _changesEnded += request.isChange;
    handOver(request, answer);
    // Asked after the callback, which may have begun another change; the signal then waits for
    // that one.
    if (request.isChange && !isChanging())
        changesEnded.dispatch();
}

void ServerCallManager::handOver(const Request &request, const HttpAnswer &answer) {
    // An answer that is no JSON does not come from the game server, but from a hotspot that wants a log-in first.
    auto decoded = answer.succeeded() ? parseJson(answer.text()) : std::nullopt;
    // A permitted empty answer becomes `ifEmpty` and so reaches `done`. Other text that is no JSON
    // stays undecoded and ends in the failure below.
    if (answer.succeeded() && !request.isAnswerNeeded && (answer.body.isEmpty() || (decoded && decoded->isNull())))
        decoded = request.ifEmpty;
    // A refusal is JSON too, so it comes here and causes neither a log entry nor a pop-up by
    // itself.
    if (decoded && request.done)
        request.done(JsonReader(*decoded));
    if (decoded)
        return;
    const QString why = answer.succeeded() ? "the answer is no JSON" : answer.failure;
    const QString detail = QString("%1 failed with: %2 (attempts=%3)").arg(request.path, why).arg(answer.attempts);
    request.onFailure == OnFailure::Log ? Logger::warn("Server Error", detail) : Logger::error("Server Error", detail);
    const bool isAwaited = request.screen == _host.screenNumber(); // before the failure leads elsewhere
    if (request.failed)
        request.failed();
    if (request.onFailure == OnFailure::TellPlayer && isAwaited)
        tellPlayer();
}

void ServerCallManager::tellPlayer() const {
    hasInternetConnection() ? _host.showServerErrorPopup() : _host.showNoInternetConnectionPopup();
}

void ServerCallManager::forgetPlayer() {
    // Waiting requests of the player vanish without a call of `failed`.
    std::erase_if(_waiting, [](const Waiting &waiting) { return waiting.isOfPlayer; });
    for (const UnderWay &call : _underWay)
        if (call.isOfPlayer)
            call.answer->remove();
    // Removed changes never reach `finish`, so without this `isChanging()` would stay true: 5
    // begun and 3 ended become 5 and 5.
    _changesEnded = _changesBegun;
}

// Tells the server that the player is still there, for some minutes after the last request.
void ServerCallManager::ping() {
    const QString userId = _host.getUserId();
    // With `send` called directly nothing waits for the address, so it is checked here, along with
    // player and token.
    if (_pingTimer.count() <= 12 && !_serverUrl.isEmpty() && !userId.isEmpty() && !_host.getServerToken().isEmpty())
        send({.method = HttpRequest::Post,
              .path = "user/ping/",
              .parameters = {{"userId", userId}},
              .onFailure = OnFailure::Log,
              .isPing = true});
}
