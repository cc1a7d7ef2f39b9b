/*
 * Receives messages by asking again and again: each answer starts the next request and then hands
 * out its messages. The number of the last message goes along, so that the server can continue
 * from there.
 */
#include "PlayedRealtime.h"

#include "platform/data/Json.h"
#include "platform/net/HttpTransport.h"

#include <QJsonArray>

void PlayedRealtime::subscribe(const QString &subscribeKey, const QStringList &channelNames) {
    unsubscribe(_channels);
    _address = subscribeKey;
    _channels = channelNames;
    listen();
}

// Ends the whole subscription, whatever channels are named.
void PlayedRealtime::unsubscribe(const QStringList &) {
    for (const SlotPtr &slot : {_answer, _retry})
        if (slot)
            slot->remove();
    // A QJsonValue starts out as null, so the first request also relies on this to go without
    // "after".
    _last = QJsonValue::Undefined;
}

void PlayedRealtime::listen() {
    constexpr double PAUSE_AFTER_FAILURE = 2000;
    HttpRequest request{.url = _address, .fields = {{"channels", _channels.join(',')}}};
    if (!_last.isUndefined())
        request.fields["after"] = _last;
    _answer = HttpTransport::instance().send(request, [this](const HttpAnswer &answer) {
        const auto news = answer.succeeded() ? parseJson(answer.text()) : std::nullopt;
        if (!news) {
            // An unreadable answer counts as a failure too. The last number is kept over the
            // pause.
            _retry = World::current().clock.after(PAUSE_AFTER_FAILURE, [this] { listen(); });
            return;
        }
        _last = (*news)["last"];
        listen(); // first, since a message may end it
        const QJsonArray messages = (*news)["messages"].toArray();
        for (const QJsonValue &message : messages)
            received.dispatch(message.toObject());
    });
}
