/*
 * Checks when banners and full pages are loaded, shown, tried again and dropped. HeldAds writes
 * down each call and loads nothing by itself; a test dispatches adLoaded, adLoadingFailed or
 * adClosed to say what happened. It keeps only weak pointers, so an expired one shows that the
 * manager has let go of its advertisement. Whether a page is loaded ahead depends on the entries
 * and turns in the InterstitialManager singleton, which schedule() fills.
 */
#include "logic/managers/MobileAdManager.h"

#include "logic/challenges/SignedIn.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/Settings.h"
#include "platform/device/DeviceFacts.h"
#include "support/json.h"
#include "util/UIUtils.h"

namespace {

struct HomeWithRoom final : ScreenNames {
    bool shouldDisplayBanner() const override { return hasRoom; }
    bool hasRoom = true;
};

// Writes down what becomes of the advertisements; the test says whether one loads.
struct HeldAds final : MoPubBridge {
    struct Banner final : MoPubBanner {
        explicit Banner(QStringList &notes)
            : notes(notes) {}
        void load() override { notes << "load"; }
        void show() override { notes << "show"; }
        void remove() override { notes << "remove"; }
        // Refers to the list in HeldAds, so the calls to old and new advertisements stand together
        // in the order in which they came.
        QStringList &notes;
    };
    struct Page final : MoPubInterstitial {
        explicit Page(QStringList &notes)
            : notes(notes) {}
        void load() override { notes << "load"; }
        bool isReady() const override { return ready; }
        void show() override { notes << "show"; }
        QStringList &notes;
        bool ready = false;
    };

    bool isSupported() const override { return true; }
    std::shared_ptr<MoPubBanner> createBanner(const QString &unitId) override {
        units << unitId;
        const auto made = std::make_shared<Banner>(notes);
        banner = made;
        return made;
    }
    std::shared_ptr<MoPubInterstitial> createInterstitial(const QString &unitId) override {
        units << unitId;
        const auto made = std::make_shared<Page>(notes);
        page = made;
        return made;
    }
    // Empties the notes while reading them, so each check sees the calls since the last one.
    QString taken() { return std::exchange(notes, {}).join(' '); }

    QStringList notes, units;
    std::weak_ptr<Banner> banner; // the latest
    std::weak_ptr<Page> page;
};

struct Ads : SignedIn {
    Ads()
        : SignedIn(std::make_shared<HomeWithRoom>()) {
        // Each place gets the name of its device as its id, so units tells which kind of device
        // was assumed. Banner and page of one device share the same id.
        for (const char *place : {"BANNER", "INTERSTITIAL"})
            for (const char *device : {"IOS_PHONE", "IOS_TABLET", "ANDROID_PHONE", "ANDROID_TABLET"})
                Settings::instance().set(QString("MOPUB_%1_%2_ZONE_ID").arg(device, place), device);
        DeviceFacts::instance().manufacturer = "iOS";
        // Comes after the settings and the device are in place, as the ids depend on both.
        manager.init();
    }
    void schedule(const QString &entries) {
        InterstitialManager::instance().updateInterstitialsFromBackend(
            json(R"({"all": [)" + entries + "]}").objects("all"), false);
    }
    // The cast holds because the constructor passes a HomeWithRoom to SignedIn.
    bool &hasRoom() { return static_cast<HomeWithRoom &>(*screens).hasRoom; }

    // Due on the first turn, so a page is loaded ahead without any turn being played.
    static constexpr auto AD_IS_DUE = R"({"id": "ad", "period": 1, "offset": -1})";
    HeldAds &ads = world.add<MoPubBridge, HeldAds>();
    MobileAdManager manager;
};

} // namespace

TEST_F(Ads, aBannerShowsOnceItHasComeAndThereIsStillRoom) {
    manager.hideBanner();
    manager.showBanner();
    manager.showBanner();
    // Hiding with no banner there does nothing, and asking twice loads only one.
    EXPECT_EQ(ads.taken(), "load");
    ads.banner.lock()->adLoaded.dispatch();
    EXPECT_EQ(ads.taken(), "show");
    ads.banner.lock()->adLoaded.dispatch(); // the next one, by itself
    // Drops the banner on display and loads the next one at once. That one stays unseen, even when
    // loaded, until showBanner() is called and finds room.
    manager.hideBanner();
    EXPECT_EQ(ads.taken(), "remove load");
    ads.banner.lock()->adLoaded.dispatch();
    EXPECT_EQ(ads.taken(), "") << "it waits for its turn";
    hasRoom() = false;
    manager.showBanner();
    EXPECT_EQ(ads.taken(), "");
    hasRoom() = true;
    manager.showBanner();
    EXPECT_EQ(ads.taken(), "show");
}

TEST_F(Ads, aBannerThatFailsIsTriedAgainWhileItIsWanted) {
    manager.showBanner();
    ads.banner.lock()->adLoadingFailed.dispatch();
    // The next try comes 5000 ms after the failure, not a millisecond earlier.
    world.clock.advance(4999);
    EXPECT_EQ(ads.taken(), "load");
    world.clock.advance(1);
    EXPECT_EQ(ads.taken(), "load");

    // This failure would bring another try after five seconds, but hiding replaces the failed
    // banner before that. The long wait at the end shows that the old delay does not disturb the
    // new banner.
    ads.banner.lock()->adLoadingFailed.dispatch();
    manager.hideBanner(); // which loads another one at once
    manager.showBanner();
    ads.banner.lock()->adLoaded.dispatch();
    EXPECT_EQ(ads.taken(), "remove load show");
    world.clock.advance(20'000);
    EXPECT_EQ(ads.taken(), "") << "it stays";
}

TEST_F(Ads, aPageIsLoadedAheadWhenOneMayCome) {
    // With offset 0 and period 3 the page is due on turn 3, so nothing is loaded at first, and
    // loading begins once two turns have passed.
    schedule(R"({"id": "ad", "period": 3, "offset": 0})");
    manager.cacheInterstitialIfNecessary();
    EXPECT_EQ(ads.taken(), "");
    for (int turns = 0; turns < 2; ++turns)
        InterstitialManager::instance().getInterstitialToDisplay();
    manager.cacheInterstitialIfNecessary();
    EXPECT_EQ(ads.taken(), "load");
    ads.page.lock()->adLoadingFailed.dispatch();
    world.clock.advance(5000);
    EXPECT_EQ(ads.taken(), "load");
    EXPECT_FALSE(manager.isInterstitialPreCached());
    // Readiness is read from the page itself, so it counts here although adLoaded was not
    // dispatched.
    ads.page.lock()->ready = true;
    EXPECT_TRUE(manager.isInterstitialPreCached());
    manager.cacheInterstitialIfNecessary();
    EXPECT_EQ(ads.taken(), "");

    // The future ends when the page is closed, not when it appears. Then the manager lets go of
    // the page as well.
    const Future<> closed = manager.showInterstitial();
    EXPECT_EQ(ads.taken(), "show");
    EXPECT_FALSE(closed.isComplete());
    ads.page.lock()->adClosed.dispatch();
    EXPECT_TRUE(closed.isComplete());
    EXPECT_TRUE(ads.page.expired());
}

TEST_F(Ads, aPageThatHasNotComeIsDropped) {
    schedule(AD_IS_DUE);
    manager.cacheInterstitialIfNecessary();
    bool failed = false;
    // A page that is not ready is not waited for: the future fails at once, and the notes hold a
    // load but no show.
    manager.showInterstitial().onError([&] { failed = true; });
    EXPECT_TRUE(failed);
    EXPECT_TRUE(ads.page.expired());
    EXPECT_EQ(ads.taken(), "load");
    GameConstants::instance().isPremium = true;
    manager.cacheInterstitialIfNecessary();
    EXPECT_EQ(ads.taken(), "") << "the premium edition has none";
}

TEST_F(Ads, aTipMayHaveAPlaceOfItsOwn) {
    for (const auto &[params, unit] :
         {std::pair(R"({"ipodZoneId": "of the tip"})", "of the tip"), {"{}", "IOS_PHONE"}}) {
        // The page loaded in the first round must not be kept for the second, or units would still
        // end with the place of the tip. Empty params fall back to the place of the device.
        schedule(QString(R"({"id": "tipBuyMore", "period": 1, "offset": -1, "params": %1})").arg(params));
        manager.cacheInterstitialIfNecessary();
        EXPECT_EQ(ads.units.last(), unit);
    }
}

TEST_F(Ads, eachKindOfDeviceHasItsOwnPlaces) {
    struct Case {
        const char *manufacturer, *system;
        int width;
        double dotsPerInch;
        const char *unit;
    };
    // On iOS the system decides, whatever the width. On Android the size does: 1536 pixels at 320
    // dots per inch are 4.8 inches and make a tablet, while at 480 they are 3.2 inches and make a
    // phone.
    for (const auto &[manufacturer, system, width, dotsPerInch, unit] :
         {Case{"iOS", "iPad", 640, 160, "IOS_TABLET"}, Case{"iOS", "iPhone", 1536, 160, "IOS_PHONE"},
          Case{"Android", "", 1536, 320, "ANDROID_TABLET"}, Case{"Android", "", 1536, 480, "ANDROID_PHONE"}}) {
        DeviceFacts &device = DeviceFacts::instance();
        device.manufacturer = manufacturer;
        device.operatingSystem = system;
        device.dotsPerInch = dotsPerInch;
        UIUtils::setStage(std::make_shared<Node>(), {width, 2048});
        // Made anew for each case, so that nothing chosen for the device before is kept.
        MobileAdManager fresh;
        fresh.init();
        fresh.showBanner();
        EXPECT_EQ(ads.units.last(), unit);
    }
}
