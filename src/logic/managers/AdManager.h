#pragma once
#include "lumosdk/utils/Future.h"

// Advertisements of the free edition. By itself there are none.
class AdManager {
public:
    virtual ~AdManager() = default;

    // Once, at the start: picks the places for advertisements that suit this device.
    virtual void init() {}
    // After each refresh of the player's data: tells who sees them.
    virtual void setupUserInfo() {}

    // Whether this device ever shows a banner; the screen keeps room for it then.
    virtual bool hasBanners() const { return false; }
    // Shows the banner as soon as there is one, if the screen still has room for it then.
    virtual void showBanner() {}
    virtual void hideBanner() {}

    // An advertisement that fills the screen is loaded ahead, when one may come next.
    virtual void cacheInterstitialIfNecessary() {}
    virtual bool isInterstitialPreCached() const { return false; }
    // Succeeds when the player has closed it. Fails at once when none was ready.
    virtual Future<> showInterstitial() { return Future<>::failed(); }
};
