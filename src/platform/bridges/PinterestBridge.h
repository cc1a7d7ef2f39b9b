/*
 * Offers pinning as a bridge to override: by default both questions answer no and the other calls
 * do nothing.
 */
#pragma once
#include "platform/bridges/NativeBridge.h"

class PinterestBridge : public NativeBridge<PinterestBridge> {
public:
    virtual bool isSupported() const { return false; }
    virtual void init(const QString &clientId) {}
    virtual bool canPin() const { return false; }
    virtual void createPin(const QString &pictureUrl, const QString &link, const QString &description) {}
};
