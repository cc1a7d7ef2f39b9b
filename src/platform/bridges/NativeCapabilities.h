#pragma once
#include "platform/bridges/NativeLogger.h"
#include "platform/device/DeviceFacts.h"

#include <functional>
#include <QImage>

// The native code has opened something at the player's wish.
struct OpenURLEvent {
    static constexpr auto TO_APP_STORE = "STORE", TO_APP = "APP";
    QString openType;
};

// What the device can do by itself or through the apps on it. A phone does it in its native code; a desktop opens
// addresses, and has none of the rest.
class NativeCapabilities : public NativeBridge<NativeCapabilities> {
public:
    NativeCapabilities();

    // Both are empty on a desktop. Android's version is the bare API level.
    QString getDeviceModel() const { return DeviceFacts::instance().model; }
    QString getOSVersion() const { return DeviceFacts::instance().osVersion; }
    // Asks the phone for both. Settings may then say otherwise.
    void readDevice() const;

    // Whether there is an app for it.
    virtual bool canOpenURL(const QString &address) const;
    virtual void openURL(const QString &address);
    // The first of these that there is an app for, else the page of the store. Not on Android.
    virtual void openExternalApplication(const QStringList &addresses, const QString &storeAddress = {});
    Signal<const OpenURLEvent &> openUrlSuccess;

    virtual bool hasTwitterEnabled() const { return ask("hasTwitter"); }
    virtual void sendMsgWithTwitter(const QString &message) { call("sendWithTwitter", {message}); }
    // Where there is no app of the network, its page opens in the browser.
    virtual void redirectToTwitterAccount(const QString &account);
    virtual bool canPostPictureOnTwitter() const { return ask("canPostPictureOnTwitter"); }
    virtual void postPictureOnTwitter(const QString &message, const QImage &picture) {
        call("postPictureOnTwitter", {message, picture});
    }

    virtual bool hasSmsEnabled() const { return ask("hasSMS"); }
    virtual void sendMsgWithSms(const QString &message, const QString &recipient = {}) {
        call("sendWithSms", {message, recipient.isEmpty() ? QVariant() : recipient});
    }

    // With the part of the picture that the menu of other apps points at.
    virtual bool hasInstagramEnabled() const { return ask("hasInstagramEnabled"); }
    virtual void postPictureOnInstagram(const QString &message, const QImage &picture, QRect origin) {
        call("postPictureOnInstagram", {message, picture, origin.x(), origin.y(), origin.width(), origin.height()});
    }

    virtual bool canSaveOnDisk() const { return false; }
    virtual void saveOnDisk(const QImage &picture, std::function<void(bool isSaved)> done) {
        later(std::move(done), false);
    }

    // Pages outside the game: of an app where players rate it, of a social network, of a film that is for sale.
    virtual void redirecToRating(const QString &appId, const QString &appName) {
        call("redirectToRating", {appId, appName});
    }
    virtual void redirectToPageId(const QString &pageId);
    virtual void processReferralLink(const QString &link);

    // Of the device; the game has its own log.
    INativeLogger &nativeLogger() const { return *_logger; }
    // Whether the native code tells what it does.
    void setLogging(bool isLogging);

private:
    void onStatus(const QString &code, const QString &text);
    bool ask(const QString &question) const { return call(question).toBool(); }
    QVariant call(const QString &method, const QVariantList &arguments = {}) const {
        return _device ? _device->call(method, arguments) : QVariant();
    }

    const std::shared_ptr<ExtensionContext> _device =
        NativeExtensions::instance().open("com.orbwell.NativeCapabilities");
    const std::unique_ptr<INativeLogger> _logger;
    bool _isLogging = false;
};
