/*
 * Opens two related apps by their URL schemes, or their store pages where the device can't open
 * the scheme. A launch first picks the premium scheme if the device answers to it, else the free
 * one, and a shared step then joins the path to it or takes the store's address. The outcome goes
 * through openOutside, which also deals with an empty address. For Parlezo the launch is logged
 * before it happens.
 */
#include "logic/managers/MobileAppsUtil.h"

#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/AppStoreUtil.h"
#include "logic/ofStore.h"
#include "logic/openOutside.h"
#include "platform/bridges/NativeCapabilities.h"

namespace {

constexpr auto CADENZO_FREE_URL_SCHEME = "cadenzo://", CADENZO_PREMIUM_URL_SCHEME = "cadenzo-premium://";
constexpr auto PARLEZO_FREE_URL_SCHEME = "parlezo://", PARLEZO_PREMIUM_URL_SCHEME = "parlezo-premium://";

bool canOpen(const char *scheme) {
    return NativeCapabilities::instance().canOpenURL(scheme);
}

// The free scheme is returned without a test, so a caller that must know whether the app is there
// has to pass the result to canOpen.
const char *cadenzoScheme() {
    return canOpen(CADENZO_PREMIUM_URL_SCHEME) ? CADENZO_PREMIUM_URL_SCHEME : CADENZO_FREE_URL_SCHEME;
}
const char *parlezoScheme() {
    return canOpen(PARLEZO_PREMIUM_URL_SCHEME) ? PARLEZO_PREMIUM_URL_SCHEME : PARLEZO_FREE_URL_SCHEME;
}

void launchApp(const char *scheme, const QString &path, const QString &app) {
    const QString google = AppStoreUtil::getLinkToStore(AppStoreUtil::GOOGLE_PLAY_STORE, app);
    const QString store = ofStore({.apple = AppStoreUtil::getLinkToStore(AppStoreUtil::APPLE_STORE, app),
                                   .google = google,
                                   .amazon = google,
                                   .none = {}});
    openOutside(canOpen(scheme) ? scheme + path.mid(path.startsWith('/')) : store, AppStoreUtil::getAppName(app));
}

} // namespace

bool MobileAppsUtil::hasCadenzoInstalled() {
    return canOpen(cadenzoScheme());
}

void MobileAppsUtil::launchCadenzo(const QString &path) {
    launchApp(cadenzoScheme(), path, AppStoreUtil::CADENZO);
}

bool MobileAppsUtil::hasParlezoInstalled() {
    return canOpen(PARLEZO_FREE_URL_SCHEME);
}

void MobileAppsUtil::launchParlezo(const QString &path, const QString &trackingRef) {
    const char *const scheme = parlezoScheme();
    const QJsonObject from = trackingRef.isEmpty() ? QJsonObject() : QJsonObject{{"ref", trackingRef}};
    // Makes the same test as launchApp, so that the event matches where the player is sent.
    Game::instance().trackerManager->logEvent(canOpen(scheme) ? AnalyticsConstants::LAUNCH_PARLEZO_APP_EVENT
                                                              : AnalyticsConstants::LAUNCH_PARLEZO_STORE_EVENT,
                                              from);
    launchApp(scheme, path, AppStoreUtil::VASTORA);
}
