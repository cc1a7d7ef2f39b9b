#pragma once
#include "platform/bridges/MultiPeerBridge.h"
#include "platform/events/Slot.h"

// A few players sit nearby. One after the other is found, and then found again.
class PlayedMultiPeer final : public MultiPeerBridge {
public:
    bool isSupported() const override { return true; }
    void startBrowsing(const QString &serviceType, const QString &peerName) override;
    void stopBrowsing() override;

private:
    SlotPtr _search;
};
