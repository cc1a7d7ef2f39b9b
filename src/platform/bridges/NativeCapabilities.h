#pragma once
#include "platform/bridges/NativeBridge.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"

#include <functional>
#include <QImage>

// What the device can do by itself or through the apps on it.
class NativeCapabilities : public NativeBridge<NativeCapabilities> {
public:
    // Both are empty on a desktop. Android's version is the bare API level.
    QString getDeviceModel() const { return DeviceFacts::instance().model; }
    QString getOSVersion() const { return DeviceFacts::instance().osVersion; }

    // Whether there is an app for it.
    virtual bool canOpenURL(const QString &address) const;
    virtual void openURL(const QString &address);
    // The first of these that there is an app for, else the page of the store.
    void openExternalApplication(const QStringList &addresses, const QString &storeAddress = {});

    virtual bool hasTwitterEnabled() const { return false; }
    virtual void sendMsgWithTwitter(const QString &message) {}
    // Where there is no app of the network, its page opens in the browser.
    virtual void redirectToTwitterAccount(const QString &account) {
        AddressGate::instance().open("https://twitter.com/" + QUrl::toPercentEncoding(account));
    }
    virtual bool canPostPictureOnTwitter() const { return false; }
    virtual void postPictureOnTwitter(const QString &message, const QImage &picture) {}

    virtual bool hasSmsEnabled() const { return false; }
    virtual void sendMsgWithSms(const QString &message, const QString &recipient = {}) {}

    // With the part of the picture that the menu of other apps points at.
    virtual bool hasInstagramEnabled() const { return false; }
    virtual void postPictureOnInstagram(const QString &message, const QImage &picture, QRect origin) {}

    virtual bool canSaveOnDisk() const { return false; }
    virtual void saveOnDisk(const QImage &picture, std::function<void(bool isSaved)> done) {
        later(std::move(done), false);
    }

    // Pages outside the game: of an app where players rate it, of a social network, of whoever has sent a new player.
    virtual void redirecToRating(const QString &appId, const QString &appName) {}
    virtual void redirectToPageId(const QString &pageId) {
        AddressGate::instance().open("https://www.facebook.com/" + QUrl::toPercentEncoding(pageId));
    }
    virtual void processReferralLink(const QString &link) {}
};
