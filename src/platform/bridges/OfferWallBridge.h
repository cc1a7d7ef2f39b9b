#pragma once
#include "platform/bridges/NativeBridge.h"

// Offers of other companies that earn the player coins. The coins come with later data of the player.
class OfferWallBridge : public NativeBridge<OfferWallBridge> {
public:
    virtual void connect(const QString &appId, const QString &secretKey) {}
    virtual bool isConnected() const { return false; }
    virtual void setUserID(const QString &id) {}
    virtual void showOffers() {}
};
