/*
 * Carries a request from sending to its one outcome. `send` hands a copy of the HTTP request to
 * the transport and may start a timer; the answer, the timer or a caller then leads to `end`,
 * which lets the first outcome through, silences the rest and delivers it, if need be after a
 * delay. Copies share a Run, and the callbacks hold such copies, so the request lives on without
 * its caller. The Kind decides how an answer is read and which titles the log shows.
 */
#include "lumosdk/server/LumoURLRequest.h"

#include "lumosdk/core/Lumo.h"
#include "platform/data/Json.h"
#include "platform/net/HttpTransport.h"
#include "platform/World.h"

namespace {

constexpr LumoURLRequest::Kind TEXT{
    [](const HttpAnswer &answer) { return LumoURLRequest::Outcome::Right(answer.text()); }};

// Of an answer, for the log: all contacts of a player are millions of characters.
QString beginning(const QByteArray &body) {
    constexpr qsizetype ENOUGH = 20'000;
    // Cut before decoding, so a long body costs no full conversion: of 25,000 bytes, the first
    // 20,000 are shown, followed by " ...".
    return QString::fromUtf8(body.left(ENOUGH)) + (body.size() > ENOUGH ? " ..." : "");
}

void silence(const std::weak_ptr<Slot> &slot) {
    if (const SlotPtr registered = slot.lock())
        registered->remove();
}

} // namespace

// The state that copies share. `kind` is a reference, so it must outlive the request; `parameters`
// is the payload as text, for the log and for isLike.
struct LumoURLRequest::Run {
    const Kind &kind;
    const HttpRequest request;
    const QString address, parameters;
    std::weak_ptr<Slot> answer = {}, timeout = {}; // they hold the request
    std::optional<FutureTimer> delay = {};
    bool hasEnded = false, isPurged = false;
};

std::function<void(const ServerError &)> &LumoURLRequest::genericErrorHandler() {
    struct Handler {
        std::function<void(const ServerError &)> handle;
    };
    return World::current().get<Handler>().handle;
}

LumoURLRequest::LumoURLRequest(const Kind &kind, const QString &url, const QJsonObject &fields,
                               HttpRequest::Method method)
    : _run(std::make_shared<Run>(Run{
          .kind = kind,
          .request = {.method = method, .url = url, .fields = fields, .repeatIf = kind.repeatIf},
          .address = url,
          .parameters = jsonText(fields),
      })) {
    // Registered before the caller holds the request, which is why this handler hears of a failure
    // first.
    if (const auto &handle = genericErrorHandler())
        onError(handle);
}

LumoURLRequest LumoURLRequest::call(const QString &url, const QJsonObject &fields, HttpRequest::Method method,
                                    double timeout) {
    const LumoURLRequest request(TEXT, url, fields, method);
    request.send(timeout);
    return request;
}

void LumoURLRequest::send(double timeout) const {
    if (_run->hasEnded)
        return LUMO_LOG.warn("LumoURLRequest", "already sent, cannot be reused");
    logSending();
    // The callbacks hold the request, so they go into a copy; kept in the Run, they would keep it
    // alive for good.
    HttpRequest request = _run->request;
    request.onProgress = [self = *this](qint64 received, qint64 total) {
        self.updateProgress(double(received) / double(total));
    };
    request.onRepeat = [self = *this](const HttpAnswer &answer) {
        self.logBroken(answer);
        self.logSending();
    };
    _run->answer = HttpTransport::instance().send(std::move(request),
                                                  [self = *this](const HttpAnswer &answer) { self.onAnswer(answer); });
    // The timer starts with the sending and is not renewed when the transport repeats the request.
    if (timeout > 0)
        _run->timeout = World::current().clock.after(
            timeout, [self = *this] { self.end(Outcome::Left(LumoSdkErrors::REQUEST_TIMEOUT)); });
}

void LumoURLRequest::onAnswer(const HttpAnswer &answer) const {
    if (!answer.succeeded()) {
        logBroken(answer);
        // While the device itself is connected, the fault lies with this request, and the
        // connection state of the SDK stays as it is.
        if (NetworkInfoBridge::instance().isConnected())
            return end(Outcome::Left(LumoSdkErrors::IO_ERROR));
        Lumo::setIsConnected(false);
        return end(Outcome::Left(LumoSdkErrors::NOT_CONNECTED));
    }
    // Checked after the connection, so a purged request that breaks off fails with the code for
    // that. A purged answer is neither logged nor read.
    if (_run->isPurged)
        return end(Outcome::Left(_run->kind.purged));
    LUMO_LOG.info(_run->kind.answered, _run->address + " - " + beginning(answer.body));
    const Outcome outcome = _run->kind.read(answer);
    // Text that cannot be read, such as the login page of a hotspot where JSON was due, does not
    // count as being connected.
    if (outcome.isRight())
        Lumo::setIsConnected(true);
    end(outcome);
}

void LumoURLRequest::end(const Outcome &outcome) const {
    // Set before the delivery, so a request that waits for its delay has already ended for
    // hasEnded and for the queue.
    if (std::exchange(_run->hasEnded, true))
        return;
    silence(_run->answer); // else a broken connection would be tried again after the failure was told
    silence(_run->timeout);
    if (outcome.isLeft()) {
        const ServerError &error = outcome.getLeft();
        // An answer that is no JSON has an empty code, so its message is logged instead.
        const QString why = error.type().isEmpty() ? error.data()["message"].toString() : error.type();
        LUMO_LOG.warn(_run->kind.failed, _run->address + " - " + why);
    }
    const auto deliver = [self = *this, outcome] { self.completeEither(outcome); };
    // The delay counts from the call of responseDelay: with 500 ms set at the sending, an answer
    // after 200 ms is held back for another 300.
    if (const auto delay = std::exchange(_run->delay, {}))
        delay->onSuccess(deliver);
    else
        deliver();
}

void LumoURLRequest::responseDelay(double milliseconds) const {
    if (_run->hasEnded)
        return LUMO_LOG.warn("LumoURLRequest", "request completed, cannot set responseDelay");
    if (_run->delay)
        LUMO_LOG.warn("LumoURLRequest", "responseDelay already set, resetting delay...");
    // A second call replaces the first delay and counts from now.
    _run->delay = FutureTimer::delay(milliseconds);
}

void LumoURLRequest::purge() const {
    // The connection is left alone; onAnswer looks at the flag when the answer comes.
    _run->isPurged = true;
}

bool LumoURLRequest::hasEnded() const {
    return _run->hasEnded;
}

bool LumoURLRequest::isLike(const LumoURLRequest &other) const {
    // QJsonObject keeps its members ordered by key, so the order in which a payload was filled
    // makes no difference.
    return _run->address == other._run->address && _run->parameters == other._run->parameters;
}

void LumoURLRequest::logSending() const {
    LUMO_LOG.info(_run->kind.sent, _run->address + " - " + _run->parameters);
}

void LumoURLRequest::logBroken(const HttpAnswer &answer) const {
    LUMO_LOG.warn(_run->kind.broken, QString("%1 - id: %2 - status: %3 - attempts: %4")
                                         .arg(_run->address, answer.failure)
                                         .arg(answer.status)
                                         .arg(answer.attempts));
}
