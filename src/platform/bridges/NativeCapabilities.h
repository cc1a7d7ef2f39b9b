#pragma once
#include "platform/bridges/NativeBridge.h"

// What the device can send by itself, through the apps on it.
class NativeCapabilities : public NativeBridge<NativeCapabilities> {
public:
    virtual bool hasTwitterEnabled() const { return false; }
    virtual void sendMsgWithTwitter(const QString &message) {}
    virtual bool hasSmsEnabled() const { return false; }
    virtual void sendMsgWithSms(const QString &message) {}
    virtual bool canPostPictureOnTwitter() const { return false; }
    virtual bool hasInstagramEnabled() const { return false; }
};
