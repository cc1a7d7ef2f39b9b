#include "platform/net/HttpExchange.h"

#include "platform/time/Clock.h"

#include <QMetaEnum>
#include <QNetworkReply>

HttpExchange::HttpExchange(std::shared_ptr<const HttpRequest> request, SlotPtr caller, Clock &clock)
    : _request(std::move(request))
    , _caller(std::move(caller))
    , _clock(clock)
    , _hold(clock.hold()) {}

HttpExchange::~HttpExchange() {
    _watch->remove();
    _reply->disconnect();
    _reply->deleteLater();
}

void HttpExchange::follow(QNetworkReply *reply, Finished finished) {
    _reply = reply;
    _finished = std::move(finished);
    // Whoever hears of the end lets go of this exchange, which has to outlive the call.
    const auto on = [this](auto signal, void (HttpExchange::*then)()) {
        QObject::connect(_reply, signal, _reply, [exchange = weak_from_this(), then] {
            if (const auto alive = exchange.lock())
                (alive.get()->*then)();
        });
    };
    on(&QNetworkReply::readyRead, &HttpExchange::read);
    QObject::connect(_reply, &QNetworkReply::uploadProgress, _reply,
                     [exchange = weak_from_this()](qint64 sent, qint64 all) {
                         // Once all is sent, it is the server's turn to give a sign.
                         if (const auto alive = exchange.lock(); alive && sent < all)
                             alive->noteSign();
                     });
    on(&QNetworkReply::finished, &HttpExchange::finish);
    noteSign();
    watch(_request->idleTimeout);
}

void HttpExchange::holdClockUntil(qint64 received) {
    _heldUntil = received;
    _hold = _answer.body.size() < _heldUntil ? _clock.hold() : nullptr;
}

void HttpExchange::noteSign() {
    _lastSign = _clock.now();
}

void HttpExchange::watch(double milliseconds) {
    _watch = _clock.after(milliseconds, [this, self = weak_from_this()] {
        const auto alive = self.lock();
        const double end = _begin.value_or(_lastSign) + _request->longestAnswer;
        const double left = std::min(_lastSign + _request->idleTimeout, end) - _clock.now();
        if (left > 0)
            watch(left);
        else
            breakOff("TimeoutError");
    });
}

void HttpExchange::breakOff(const QString &why) {
    _answer.failure = why;
    _reply->abort(); // and so it finishes
}

void HttpExchange::read() {
    noteSign();
    if (!_begin)
        _begin = _clock.now();
    _answer.status = _reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    const QByteArray bytes = _reply->readAll();
    if (_answer.body.size() + bytes.size() > _request->largestAnswer)
        return breakOff("TooLongError");
    _answer.body += bytes;
    holdClockUntil(_heldUntil);
    const qint64 total = _reply->header(QNetworkRequest::ContentLengthHeader).toLongLong();
    if (total > 0 && !bytes.isEmpty() && _request->onProgress && _caller->isEnabled())
        _request->onProgress(_answer.body.size(), total);
}

void HttpExchange::finish() {
    QString &failure = _answer.failure;
    if (failure.isEmpty())
        read();
    // The name of the error; its text holds the address, whose query can hold a token.
    if (failure.isEmpty() && _reply->error())
        failure = QMetaEnum::fromType<QNetworkReply::NetworkError>().valueToKey(_reply->error());
    if (failure.isEmpty() && !isSuccess())
        failure = "StatusError";
    _watch->remove();
    _finished(_answer);
}
