#pragma once
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/utils/Future.h"

#include <vector>

// The apps of the maker's family.
class AppService {
public:
    using Apps = std::vector<LumoApp *>;

    static AppService &instance();

    Apps getCachedApps() const;
    Apps getCachedAppsAvailableToUser() const;
    // Those of the user's apps that have an address to open them by.
    Apps getCachedAppsAvailableToDevice() const;
    Apps getCachedAppsAvailableToUserAndDevice() const { return getCachedAppsAvailableToDevice(); }
    LumoApp *getCachedApp(const QString &id) const;

    // None when the platform doesn't know it.
    Future<LumoApp *> getApp(const QString &id) const;

    // Takes a payload in. None without an id.
    LumoApp *processAppData(const QJsonObject &payload, Store::Write write = Store::Write::Yes) const;
};
