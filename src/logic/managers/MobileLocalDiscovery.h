#pragma once
#include "platform/bridges/MultiPeerBridge.h"
#include "util/Context.h"

// Finds players on devices nearby, by the name of a service and that of the player.
class MobileLocalDiscovery {
public:
    using FoundPeer = std::function<void(const QString &peerName)>;

    bool isSupported() const { return _peers.isSupported(); }
    // Lets others find this player.
    void startAssistant(const QString &serviceType, const QString &peerName) {
        _peers.startAdvertising(serviceType, peerName);
    }
    void stopAssistant() { _peers.stopAdvertising(); }
    // Calls back for each player found: the same one again and again, and even this one.
    void startDiscovery(const QString &serviceType, const QString &peerName, FoundPeer found) {
        _search.renew();
        _search.add(_peers.foundPeer, std::move(found));
        _peers.startBrowsing(serviceType, peerName);
    }
    void stopDiscovery() {
        _search.renew();
        _peers.stopBrowsing();
    }

private:
    MultiPeerBridge &_peers = MultiPeerBridge::instance();
    Context _search;
};
