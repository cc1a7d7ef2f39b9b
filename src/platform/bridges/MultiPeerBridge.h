#pragma once
#include "platform/bridges/NativeBridge.h"

// Finds players on devices nearby, who advertise the same type of service.
class MultiPeerBridge : public NativeBridge<MultiPeerBridge> {
public:
    virtual bool isSupported() const { return false; }
    virtual void startAdvertising(const QString &serviceType, const QString &peerName) {}
    virtual void stopAdvertising() {}
    virtual void startBrowsing(const QString &serviceType, const QString &peerName) {}
    virtual void stopBrowsing() {}

    // The name of a peer. Each can be found again and again, and so can the player.
    Signal<const QString &> foundPeer;
};
