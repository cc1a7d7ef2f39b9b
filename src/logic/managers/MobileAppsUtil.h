#pragma once
#include <QString>

// The maker's music quiz, Cadenzo, and its messenger, Parlezo. Where the device has the app, it opens on this page of
// it, else its page in the store does.
namespace MobileAppsUtil {

bool hasCadenzoInstalled();
void launchCadenzo(const QString &path = {});

bool hasParlezoInstalled();
// The reference says in the analytics where the player came from.
void launchParlezo(const QString &path = {}, const QString &trackingRef = {});

} // namespace MobileAppsUtil
