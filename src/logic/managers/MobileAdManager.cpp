/*
 * Loads a banner and a full-screen advertisement ahead of time and shows each on request. init has
 * to run first, since it picks the unit ids that the loads use. A request for a banner that is
 * still loading is remembered and answered when the load ends; hiding a banner throws it away and
 * loads the next. The interstitial is fetched by one call, shown by another and dropped once
 * closed. Each of the two has its own context for listeners and retries, and renewing it ends
 * both.
 */
#include "logic/managers/MobileAdManager.h"

#include "logic/Game.h"
#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/Logger.h"
#include "logic/screens/ICurrentScreen.h"
#include "platform/device/DeviceFacts.h"
#include "util/UIUtils.h"

namespace {

// By the width in units of which a plain display has 160 to the inch.
bool isTablet() {
    constexpr double UNITS_PER_INCH = 160, NARROWEST = 728;
    const DeviceFacts &device = DeviceFacts::instance();
    // Multiplied out on both sides instead of divided: at 320 dots per inch the stage has to be at
    // least 1456 wide, as 1456 * 160 equals 728 * 320.
    return device.isiOS() ? device.isiPad() : UIUtils::stageWidth() * UNITS_PER_INCH >= NARROWEST * device.dotsPerInch;
}

} // namespace

void MobileAdManager::init() {
    using namespace GameConfig;
    const bool isiOS = DeviceFacts::instance().isiOS();
    if (isTablet()) {
        _bannerUnitId = isiOS ? MOPUB_IOS_TABLET_BANNER_ZONE_ID : MOPUB_ANDROID_TABLET_BANNER_ZONE_ID;
        _interstitialUnitId = isiOS ? MOPUB_IOS_TABLET_INTERSTITIAL_ZONE_ID : MOPUB_ANDROID_TABLET_INTERSTITIAL_ZONE_ID;
    } else {
        _bannerUnitId = isiOS ? MOPUB_IOS_PHONE_BANNER_ZONE_ID : MOPUB_ANDROID_PHONE_BANNER_ZONE_ID;
        _interstitialUnitId = isiOS ? MOPUB_IOS_PHONE_INTERSTITIAL_ZONE_ID : MOPUB_ANDROID_PHONE_INTERSTITIAL_ZONE_ID;
    }
}

void MobileAdManager::setupUserInfo() {
    Logger::info("setupUserInfo not implemented on MoPub yet!!!");
}

// The first call starts the first load, a loaded banner goes up at once, and one still loading
// only leaves the request for adLoaded to find.
void MobileAdManager::showBanner() {
    if (!_service.isSupported())
        return;
    _isBannerAskedFor = _bannerState != Failed; // after the next try, the next screen with room gets it
    if (!_banner)
        loadBanner();
    else if (_bannerState == Loaded)
        onBannerLoaded();
}

void MobileAdManager::hideBanner() {
    if (!_banner)
        return;
    Logger::info("Hiding banner");
    _banner->remove();
    _banner->setAutoRefresh(false);
    loadBanner();
}

void MobileAdManager::loadBanner() {
    // Lets go of the former banner's signals and of a retry still waiting, so that neither can
    // touch the state of the new one.
    _bannerLoad.renew();
    _bannerState = Loading;
    _banner = _service.createBanner(_bannerUnitId);
    // It brings others by itself while it shows, each with a size of its own.
    _bannerLoad.add(_banner->adLoaded, [this] {
        _banner->setSize(_banner->creativeSize());
        _banner->moveToDefaultPosition();
        // Only the first arrival can put the banner on the stage. Later ones find the state at
        // Loaded already and just adjust size and place.
        if (std::exchange(_bannerState, Loaded) == Loading)
            onBannerLoaded();
    });
    _bannerLoad.add(_banner->adLoadingFailed, [this] {
        if (_bannerState == Loaded)
            return; // only the next one by itself
        _bannerState = Failed;
        _isBannerAskedFor = false;
        // Ends the listening to the failed banner, so that only the timer leads to the next try.
        _bannerLoad.renew();
        _bannerLoad.after(RETRY_DELAY, [this] { loadBanner(); });
    });
    Logger::info("Loading banner");
    _banner->setAutoRefresh(false);
    _banner->load();
}

void MobileAdManager::onBannerLoaded() {
    // The request is used up even where the current screen has no room, so the banner won't appear
    // later without another showBanner.
    if (!std::exchange(_isBannerAskedFor, false) || !Game::instance().currentScreen.shouldDisplayBanner())
        return;
    Logger::info("Showing banner");
    _banner->show();
    _banner->setAutoRefresh(true);
}

void MobileAdManager::cacheInterstitialIfNecessary() {
    if (!_service.isSupported() || GameConstants::instance().isPremium || Game::instance().isCurrentUserVip() ||
        isInterstitialPreCached())
        return;
    const auto &pages = InterstitialManager::instance();
    const auto tip = pages.isTipPossibleForNextIntersitital();
    if (!tip && !pages.isPossibleForNextInterstitial(Interstitial::AD))
        return;
    const QString ofTip = tip ? tip->getZoneId() : QString();
    // A tip may have a zone of its own and so gets a new object, with the usual unit id if its
    // zone is empty. Without a tip, an existing object that isn't ready is loaded again.
    if (tip || !_interstitial)
        _interstitial = _service.createInterstitial(ofTip.isEmpty() ? _interstitialUnitId : ofTip);
    // Repeated calls would otherwise pile up failure listeners and retries.
    _interstitialLoad.renew();
    _interstitialLoad.addOnce(_interstitial->adLoadingFailed, [this] {
        _interstitialLoad.renew();
        // The retry goes through all the checks again, so it ends by itself once the player has
        // become premium or VIP.
        _interstitialLoad.after(RETRY_DELAY, [this] { cacheInterstitialIfNecessary(); });
    });
    Logger::info("Loading interstitial");
    _interstitial->load();
}

Future<> MobileAdManager::showInterstitial() {
    _interstitialLoad.renew();
    if (!isInterstitialPreCached()) {
        Logger::info("The interstitial was not loaded yet, and is dropped");
        _interstitial = nullptr;
        return Future<>::failed();
    }
    const TriggerFuture<> closed;
    // Listens before show, so that the closing can't be missed. Dropping the object there lets the
    // next caching create a new one.
    _interstitialLoad.addOnce(_interstitial->adClosed, [this, closed] {
        _interstitial = nullptr;
        closed.complete();
    });
    Logger::info("Showing interstitial");
    _interstitial->show();
    return closed;
}
