#pragma once
#include "platform/bridges/NativeBridge.h"

#include <QSize>

class Stage;

// A narrow advertisement over the display. It goes when nobody holds it any more.
class MoPubBanner {
public:
    virtual ~MoPubBanner() = default;
    virtual void load() {}
    virtual void show() {}
    virtual void remove() {}
    virtual void setAutoRefresh(bool refresh) {}
    virtual QSize creativeSize() const { return {}; } // of what is loaded
    virtual void setSize(QSize size) {}
    virtual void moveToDefaultPosition() {}

    Signal<> adLoaded, adLoadingFailed;
};

// An advertisement that fills the screen.
class MoPubInterstitial {
public:
    virtual ~MoPubInterstitial() = default;
    virtual void load() {}
    virtual bool isReady() const { return false; }
    virtual void show() {}

    Signal<> adLoadingFailed, adClosed;
};

class MoPubBridge : public NativeBridge<MoPubBridge> {
public:
    virtual bool isSupported() const { return false; }
    // Advertisements lie over all that the game shows there.
    virtual void setStage(Stage &stage) {}
    virtual std::shared_ptr<MoPubBanner> createBanner(const QString &unitId) { return std::make_shared<MoPubBanner>(); }
    virtual std::shared_ptr<MoPubInterstitial> createInterstitial(const QString &unitId) {
        return std::make_shared<MoPubInterstitial>();
    }
};
