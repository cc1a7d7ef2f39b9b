#include "logic/managers/MobileAppsUtil.h"

#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/ofStore.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/Settings.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/device/AddressGate.h"

namespace {

struct App {
    const char *name, *premiumScheme, *freeScheme;
    Setting appleId, googleId;
};
constexpr App CADENZO{"Cadenzo", "cadenzo-premium://", "cadenzo://", Setting("CADENZO_FREE_APPLE_ID"),
                      Setting("CADENZO_FREE_GOOGLE_ID")};
constexpr App PARLEZO{"Parlezo", "parlezo-premium://", "parlezo://", Setting("PARLEZO_FREE_APPLE_ID"),
                      Setting("PARLEZO_FREE_GOOGLE_ID")};

constexpr Setting APPLE_STORE_APP_URL("APPLE_STORE_APP_URL"), GOOGLE_PLAY_APP_URL("GOOGLE_PLAY_APP_URL");

bool canOpen(const char *scheme) {
    return NativeCapabilities::instance().canOpenURL(scheme);
}

const char *schemeOf(const App &app) {
    return canOpen(app.premiumScheme) ? app.premiumScheme : app.freeScheme;
}

// Empty where the device has no store, or the store not the app.
QString storePage(const App &app) {
    const auto page = [](const QString &store, const QString &id) { return id.isEmpty() ? QString() : store + id; };
    const QString google = page(GOOGLE_PLAY_APP_URL, app.googleId);
    return ofStore({.apple = page(APPLE_STORE_APP_URL, app.appleId), .google = google, .amazon = google, .none = {}});
}

void launch(const App &app, const QString &path) {
    const char *const scheme = schemeOf(app);
    const QString address = canOpen(scheme) ? scheme + path.mid(path.startsWith('/')) : storePage(app);
    if (address.isEmpty())
        Game::instance().currentScreen.comingSoon(app.name);
    else
        AddressGate::instance().open(address);
}

} // namespace

bool MobileAppsUtil::hasCadenzoInstalled() {
    return canOpen(schemeOf(CADENZO));
}

void MobileAppsUtil::launchCadenzo(const QString &path) {
    launch(CADENZO, path);
}

bool MobileAppsUtil::hasParlezoInstalled() {
    return canOpen(PARLEZO.freeScheme);
}

void MobileAppsUtil::launchParlezo(const QString &path, const QString &trackingRef) {
    const QJsonObject from = trackingRef.isEmpty() ? QJsonObject() : QJsonObject{{"ref", trackingRef}};
    Game::instance().trackerManager->logEvent(canOpen(schemeOf(PARLEZO))
                                                  ? AnalyticsConstants::LAUNCH_PARLEZO_APP_EVENT
                                                  : AnalyticsConstants::LAUNCH_PARLEZO_STORE_EVENT,
                                              from);
    launch(PARLEZO, path);
}
