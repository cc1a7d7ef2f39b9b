#pragma once
#include "platform/bridges/NativeBridge.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"

// What the device can do by itself or through the apps on it.
class NativeCapabilities : public NativeBridge<NativeCapabilities> {
public:
    // Both are empty on a desktop. Android's version is the bare API level.
    QString getDeviceModel() const { return DeviceFacts::instance().model; }
    QString getOSVersion() const { return DeviceFacts::instance().osVersion; }

    // Whether there is an app for it.
    virtual bool canOpenURL(const QString &address) const { return false; }

    virtual bool hasTwitterEnabled() const { return false; }
    virtual void sendMsgWithTwitter(const QString &message) {}
    // Where there is no app of the network, its page opens in the browser.
    virtual void redirectToTwitterAccount(const QString &account) {
        AddressGate::instance().open("https://twitter.com/" + QUrl::toPercentEncoding(account));
    }
    virtual void redirectToPageId(const QString &id) {
        AddressGate::instance().open("https://www.facebook.com/" + QUrl::toPercentEncoding(id));
    }
    // The page in the store where the player rates the game.
    virtual void redirecToRating(const QString &appleId, const QString &googleId) {}
    virtual bool hasSmsEnabled() const { return false; }
    virtual void sendMsgWithSms(const QString &message) {}
    virtual bool canPostPictureOnTwitter() const { return false; }
    virtual bool hasInstagramEnabled() const { return false; }
};
