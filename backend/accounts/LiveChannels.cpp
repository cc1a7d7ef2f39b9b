/*
 * Delivers messages to players by long polling. tell() numbers a message, keeps it among the
 * latest and answers the listeners on its channel; listen() answers at once if there is already
 * news, and otherwise parks the request until tell() or the time limit ends it. Both ways lead
 * through answer(), which removes the listener, so each request gets one answer.
 */
#include "accounts/LiveChannels.h"

#include "platform/net/HttpTransport.h"
#include "platform/World.h"

#include <QCryptographicHash>

namespace backend {

namespace {

constexpr size_t REMEMBERED = 100;
constexpr double LONGEST_WAIT = 25'000; // milliseconds, less than what counts as a broken connection

// Made from the player's tokens, so the name changes whenever they do.
QString nameOf(const Player &player) {
    return QCryptographicHash::hash(player.tokens.join(' ').toUtf8(), QCryptographicHash::Sha256).toHex();
}

} // namespace

QJsonObject LiveChannels::channelOf(const Player &player) const {
    return {{"subscribeKey", _address}, {"channelNames", QJsonArray{nameOf(player)}}};
}

void LiveChannels::tell(const Player &player, const QJsonObject &message) {
    _latest.push_back({++_lastNumber, nameOf(player), message});
    if (_latest.size() > REMEMBERED)
        _latest.pop_front();
    // The iterator moves on before answer() erases the element it pointed to.
    for (auto listener = _listeners.begin(); listener != _listeners.end();)
        if (const auto current = listener++; current->channels.contains(_latest.back().channel))
            answer(current);
}

HttpServer::Answer LiveChannels::listen(const HttpServer::Request &request) {
    return HttpServer::Answer::whenReady([this, request](const HttpServer::Answer::Give &give) {
        // Without "after" only what comes from now on counts. With it, messages told between two
        // requests are still delivered, as long as they are among the remembered ones.
        const int after = request.fields.contains("after") ? request.fields["after"].toInt() : _lastNumber;
        const auto listener =
            _listeners.insert(_listeners.end(), {request.fields["channels"].split(','), after, give, {}, {}, {}});
        // Here no timer has been started yet, which is why answer() must cope with empty ones.
        if (!newsFor(*listener).value("messages").toArray().isEmpty())
            return answer(listener);
        listener->keptBack =
            HttpTransport::instance().letGo(request.headers[QString(HttpTransport::NUMBER_HEADER).toLower()].toInt());
        listener->beat = World::current().clock.every(1000, [this] { everySecond(); });
        listener->end = World::current().clock.after(LONGEST_WAIT, [this, listener] { answer(listener); });
    });
}

void LiveChannels::answer(std::list<Listener>::iterator listener) {
    // Taken off the list before anything is given, so that whatever the answer sets off can't find
    // this listener again. The timers go too, because the one for the end holds the iterator that
    // is now invalid.
    Listener answered = std::move(*listener);
    _listeners.erase(listener);
    answered.keptBack.reset(); // first, since who passes the answer on may keep it back again
    for (const SlotPtr &timer : {answered.beat, answered.end})
        if (timer)
            timer->remove();
    answered.give(newsFor(answered));
}

QJsonObject LiveChannels::newsFor(const Listener &listener) const {
    QJsonArray messages;
    for (const Message &message : _latest)
        if (message.number > listener.after && listener.channels.contains(message.channel))
            messages << message.content;
    return {{"messages", messages}, {"last", _lastNumber}};
}

} // namespace backend
