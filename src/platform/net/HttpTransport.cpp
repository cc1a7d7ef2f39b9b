#include "platform/net/HttpTransport.h"

#include "platform/bridges/NetworkInfoBridge.h"
#include "platform/net/Form.h"
#include "platform/net/HttpExchange.h"
#include "platform/net/OneTimeBody.h"
#include "platform/World.h"

#include <QNetworkAccessManager>
#include <QNetworkReply>

namespace {

bool isWorthRepeating(const HttpRequest &request, const HttpAnswer &answer) {
    if (!request.repeatIf)
        return false;
    if (answer.succeeded())
        return request.repeatIf(answer);
    return NetworkInfoBridge::instance().isConnected() && (answer.body.isEmpty() || request.repeatIf(answer));
}

} // namespace

HttpTransport &HttpTransport::instance() {
    return World::current().get<HttpTransport>();
}

HttpTransport::HttpTransport()
    : _clock(World::current().clock) {}
HttpTransport::~HttpTransport() = default;

void HttpTransport::attempt(std::shared_ptr<const HttpRequest> request, std::shared_ptr<Callback> callback, int count) {
    const int number = ++_lastNumber;
    const auto exchange = std::make_shared<HttpExchange>(request, callback, _clock);
    _exchanges.emplace(number, exchange);
    exchange->follow(open(*request, number), [=, this](HttpAnswer answer) {
        const auto ended = _exchanges.extract(number); // holds the clock until the callback has run
        answer.attempts = count;
        if (count == (request->pause ? 3 : 2) || callback->isRemoved() || !isWorthRepeating(*request, answer))
            return callback->call(answer);
        if (request->onRepeat)
            request->onRepeat(answer);
        const auto repeat = [=, this] {
            if (!callback->isRemoved())
                attempt(request, callback, count + 1);
        };
        count == 1 ? repeat() : void(_clock.after(*request->pause, repeat));
    });
}

QNetworkReply *HttpTransport::open(const HttpRequest &request, int number) {
    QNetworkRequest prepared;
    if (request.url.scheme() == "http" || request.url.scheme() == "https")
        prepared.setUrl(request.url); // without an address it fails like any other, later
    // The managers take turns, so none of them knows what a server has told another.
    prepared.setAttribute(QNetworkRequest::CookieLoadControlAttribute, QNetworkRequest::Manual);
    prepared.setAttribute(QNetworkRequest::CookieSaveControlAttribute, QNetworkRequest::Manual);
    if (_clock.mode() == Clock::Mode::ByHand)
        prepared.setRawHeader(NUMBER_HEADER, QByteArray::number(number));
    return request.method == HttpRequest::Get ? get(prepared, request) : post(prepared, request);
}

QNetworkReply *HttpTransport::get(QNetworkRequest &prepared, const HttpRequest &request) {
    if (const QString query = formEncoded(request.fields); !query.isEmpty()) {
        QUrl url = prepared.url();
        url.setQuery(url.hasQuery() ? url.query(QUrl::FullyEncoded) + '&' + query : query);
        prepared.setUrl(url);
    }
    return freeManager().get(prepared);
}

QNetworkReply *HttpTransport::post(QNetworkRequest &prepared, const HttpRequest &request) {
    QByteArray type = "application/x-www-form-urlencoded", bytes;
    if (request.file) {
        const QByteArray boundary = QUuid::createUuid().toByteArray(QUuid::Id128);
        type = "multipart/form-data; boundary=" + boundary;
        bytes = multipartForm(request.fields, *request.file, boundary);
    } else {
        bytes = formEncoded(request.fields);
    }
    prepared.setHeader(QNetworkRequest::ContentTypeHeader, type);
    prepared.setHeader(QNetworkRequest::ContentLengthHeader, bytes.size());
    prepared.setAttribute(QNetworkRequest::DoNotBufferUploadDataAttribute, true);
    auto *body = new OneTimeBody(bytes);
    QNetworkReply *reply = freeManager().post(prepared, body);
    body->setParent(reply);
    return reply;
}

QNetworkAccessManager &HttpTransport::freeManager() {
    // A manager sends six requests at once to a host and lets the others wait, for ever when the six are stalled.
    constexpr int AT_ONCE = 6;
    for (const auto &manager : _managers)
        if (manager->findChildren<QNetworkReply *>(Qt::FindDirectChildrenOnly).size() < AT_ONCE)
            return *manager;
    return *_managers.emplace_back(std::make_unique<QNetworkAccessManager>());
}

std::shared_ptr<void> HttpTransport::letGo(int number, qint64 sent) {
    const auto found = _exchanges.find(number);
    if (found == _exchanges.end())
        return nullptr;
    found->second->holdClockUntil(sent);
    return {nullptr, [exchange = std::weak_ptr(found->second)](void *) {
                if (const auto alive = exchange.lock())
                    alive->holdClockUntil(HttpExchange::ANSWERED);
            }};
}
