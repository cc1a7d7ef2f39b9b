#pragma once
#include "logic/managers/AdManager.h"
#include "platform/bridges/MoPubBridge.h"
#include "util/Context.h"

// Keeps one banner and one advertisement that fills the screen, loaded before they are needed. What fails to load is
// tried again after a while, for as long as it is still the one that is wanted.
class MobileAdManager final : public AdManager {
public:
    void init() override;
    void setupUserInfo() override;

    bool hasBanners() const override { return _service.isSupported(); }
    void showBanner() override;
    void hideBanner() override;

    void cacheInterstitialIfNecessary() override;
    bool isInterstitialPreCached() const override { return _interstitial && _interstitial->isReady(); }
    Future<> showInterstitial() override;

private:
    static constexpr double RETRY_DELAY = 5000;

    void loadBanner();
    void onBannerLoaded();

    MoPubBridge &_service = MoPubBridge::instance();
    QString _bannerUnitId, _interstitialUnitId;

    std::shared_ptr<MoPubBanner> _banner;
    enum { Loading, Loaded, Failed } _bannerState = Loading;
    bool _isBannerAskedFor = false;
    std::shared_ptr<MoPubInterstitial> _interstitial;
    // Each ends with what it loads, and with it the wait for the next try.
    Context _bannerLoad, _interstitialLoad;
};
