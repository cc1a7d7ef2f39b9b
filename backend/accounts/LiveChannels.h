#pragma once
#include "platform/events/Slot.h"
#include "state/Player.h"
#include "support/HttpServer.h"

#include <deque>
#include <functional>
#include <list>
#include <memory>

namespace backend {

// Tells a player at once what happens in their contacts. Who listens asks again and again, each time for what has come
// after the last answer, and gets an answer when there is something or nothing has come for a while.
class LiveChannels {
public:
    static constexpr auto PATH = "/live";

    explicit LiveChannels(QString address)
        : _address(std::move(address)) {}

    // Where a signed-in player listens. Nobody else can guess the name.
    QJsonObject channelOf(const Player &player) const;
    HttpServer::Answer listen(const HttpServer::Request &request);
    void tell(const Player &player, const QJsonObject &message);

    // Happens each second while somebody listens, since nothing else may wake the rivals then.
    std::function<void()> everySecond;

private:
    struct Message {
        int number;
        QString channel;
        QJsonObject content;
    };
    struct Listener {
        QStringList channels;
        int after;
        HttpServer::Answer::Give give;
        SlotPtr beat, end;
        std::shared_ptr<void> keptBack;
    };

    QJsonObject newsFor(const Listener &listener) const;
    void answer(std::list<Listener>::iterator listener);

    const QString _address;
    int _lastNumber = 0;
    std::deque<Message> _latest;
    std::list<Listener> _listeners;
};

} // namespace backend
