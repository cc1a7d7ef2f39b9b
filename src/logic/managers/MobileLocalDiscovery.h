#pragma once
#include "logic/managers/ILocalDiscovery.h"
#include "platform/bridges/MultiPeerBridge.h"
#include "util/Context.h"

class MobileLocalDiscovery final : public ILocalDiscovery {
public:
    bool isSupported() const override { return _peers.isSupported(); }
    void startAssistant(const QString &serviceType, const QString &peerName) override {
        _peers.startAdvertising(serviceType, peerName);
    }
    void stopAssistant() override { _peers.stopAdvertising(); }
    void startDiscovery(const QString &serviceType, const QString &peerName, FoundPeer found) override {
        _search.renew();
        _search.add(_peers.foundPeer, std::move(found));
        _peers.startBrowsing(serviceType, peerName);
    }
    void stopDiscovery() override {
        _search.renew();
        _peers.stopBrowsing();
    }

private:
    MultiPeerBridge &_peers = MultiPeerBridge::instance();
    Context _search;
};
