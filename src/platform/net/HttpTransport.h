#pragma once
#include "platform/events/Slot.h"
#include "platform/net/HttpRequest.h"

#include <map>
#include <vector>

class Clock;
class HttpExchange;
class QNetworkAccessManager;
class QNetworkReply;
class QNetworkRequest;

// Carries every request of the program, any number at once. Answers come from the event loop, in any order.
class HttpTransport {
public:
    static HttpTransport &instance();

    HttpTransport();
    ~HttpTransport();
    HttpTransport(const HttpTransport &) = delete;

    // Calls back once, with the answer. Removing the slot silences the request, which reaches its server all the same.
    template <class F> SlotPtr send(HttpRequest request, F callback) {
        const auto slot = std::make_shared<Callback>(std::move(callback), Callback::Calls::One);
        attempt(std::make_shared<const HttpRequest>(std::move(request)), slot, 1);
        return slot;
    }

    // A clock that is moved by hand stands still until an answer has come and its callback has run, so a time-out
    // would never be reached. A server that keeps an answer back on purpose therefore finds the number of the
    // request in this header, and time goes on for as long as it keeps what `letGo` returns. What it has sent of the
    // body before arrives first.
    static constexpr auto NUMBER_HEADER = "X-Request-Number";
    std::shared_ptr<void> letGo(int number, qint64 sent = 0);

private:
    using Callback = CallbackSlot<HttpAnswer>;

    void attempt(std::shared_ptr<const HttpRequest> request, std::shared_ptr<Callback> callback, int count);
    QNetworkReply *open(const HttpRequest &request, int number);
    QNetworkReply *get(QNetworkRequest &prepared, const HttpRequest &request);
    QNetworkReply *post(QNetworkRequest &prepared, const HttpRequest &request);
    QNetworkAccessManager &freeManager();

    Clock &_clock;
    std::vector<std::unique_ptr<QNetworkAccessManager>> _managers;
    std::map<int, std::shared_ptr<HttpExchange>> _exchanges;
    int _lastNumber = 0;
};
