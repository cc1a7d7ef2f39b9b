#pragma once
#include "platform/events/Slot.h"
#include "platform/net/HttpRequest.h"

class Clock;
class QNetworkReply;

// One attempt at a request: gathers what arrives until the answer is whole, broken, too long or silent for too long.
class HttpExchange : public std::enable_shared_from_this<HttpExchange> {
public:
    using Finished = std::function<void(const HttpAnswer &)>;

    // Progress is only told while the caller's slot is there.
    HttpExchange(std::shared_ptr<const HttpRequest> request, SlotPtr caller, Clock &clock);
    ~HttpExchange();

    void follow(QNetworkReply *reply, Finished finished);
    // A clock that is moved by hand waits for the answer, or only for so many bytes of its body.
    void holdClockUntil(qint64 received);
    static constexpr qint64 ANSWERED = std::numeric_limits<qint64>::max();

private:
    void read();
    void finish();
    void breakOff(const QString &why);
    void watch(double milliseconds);
    void noteSign();
    bool isSuccess() const { return _answer.status / 100 == 2; }

    const std::shared_ptr<const HttpRequest> _request;
    const SlotPtr _caller;
    Clock &_clock;
    std::shared_ptr<void> _hold;
    qint64 _heldUntil = ANSWERED;
    QNetworkReply *_reply = nullptr;
    Finished _finished;
    HttpAnswer _answer;
    double _lastSign = 0;         // when the connection was last seen alive
    std::optional<double> _begin; // of the answer
    SlotPtr _watch;
};
