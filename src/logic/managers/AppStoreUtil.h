#pragma once
#include <QString>

// The maker's other apps in the stores, by the names under which the platform knows them.
namespace AppStoreUtil {

inline constexpr auto VASTORA = "Vastora", CADENZO = "Cadenzo";
inline constexpr auto APPLE_STORE = "apple", GOOGLE_PLAY_STORE = "google";

// Empty where the store doesn't have the app.
QString getLinkToStore(const QString &store, const QString &app);
// What the players call it.
QString getAppName(const QString &app);

} // namespace AppStoreUtil
