#include "PlayedMultiPeer.h"

#include "platform/World.h"

void PlayedMultiPeer::startBrowsing(const QString &, const QString &peerName) {
    constexpr double PAUSE = 3000;
    stopBrowsing();
    // Rivals of the local stand-in of the servers, and the player's own device.
    _search = World::current().clock.every(PAUSE, [this, names = QStringList{"102", peerName, "105", "109"}]() mutable {
        names << names.takeFirst();
        foundPeer.dispatch(QString(names.last()));
    });
}

void PlayedMultiPeer::stopBrowsing() {
    if (_search)
        _search->remove();
}
