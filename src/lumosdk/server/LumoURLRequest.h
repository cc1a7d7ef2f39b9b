#pragma once
#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/utils/FutureTimer.h"
#include "lumosdk/utils/Progressor.h"
#include "platform/net/HttpRequest.h"

// A request to a server, its progress and what comes of it. Copies share it.
//
// A connection that breaks is tried once more. All requests fail with a code of `LumoSdkErrors` or of their server.
class LumoURLRequest final : public Progressor<QJsonValue> {
public:
    using Outcome = Either<QJsonValue>;
    // What sets one kind of requests apart.
    struct Kind {
        Outcome (*read)(const HttpAnswer &); // of an answer that has come whole
        bool (*repeatIf)(const HttpAnswer &) = [](const HttpAnswer &answer) {
            return !answer.succeeded() && answer.body.contains("UnexpectedError");
        };
        const char *purged = LumoSdkErrors::REQUEST_PURGED; // code of one whose answer counts for nothing
        // Titles in the log.
        const char *sent = "LumoURLRequest -     SEND", *answered = "LumoURLRequest - RESPONSE",
                   *broken = "LumoURLRequest -   IOERROR", *failed = "LumoURLRequest -     FAIL";
    };

    // Sends a form, or asks with a query. Succeeds with the text of the answer. A time-out of 0 waits as long as the
    // connection is alive.
    static LumoURLRequest call(const QString &url, const QJsonObject &fields = {},
                               HttpRequest::Method method = HttpRequest::Post, double timeout = 0);

    // Holds the result back until so many milliseconds from now.
    void responseDelay(double milliseconds) const;

    // Hears of the failure of every request made from now on, before its caller does.
    static std::function<void(const ServerError &)> &genericErrorHandler();

    // For those who send requests in a way of their own. The kind has to live on.
    LumoURLRequest(const Kind &kind, const QString &url, const QJsonObject &fields, HttpRequest::Method method);
    void send(double timeout) const;
    // The first outcome counts.
    void end(const Outcome &outcome) const;
    // It still reaches the server, but its answer counts for nothing.
    void purge() const;
    bool hasEnded() const;
    bool isLike(const LumoURLRequest &other) const;
    bool operator==(const LumoURLRequest &other) const { return _run == other._run; }

private:
    struct Run;

    void onAnswer(const HttpAnswer &answer) const;
    void logSending() const;
    void logBroken(const HttpAnswer &answer) const;

    std::shared_ptr<Run> _run;
};
