/*
 * Builds links to apps in the stores from two tables: one gives the start of the address for a
 * store, the other the app's id in that store. Both hold settings.
 */
#include "logic/managers/AppStoreUtil.h"

#include "logic/Settings.h"

#include <map>

namespace {

const std::map<QString, Setting> STORE_URL_PREFIX{{AppStoreUtil::APPLE_STORE, Setting("APPLE_STORE_APP_URL")},
                                                  {AppStoreUtil::GOOGLE_PLAY_STORE, Setting("GOOGLE_PLAY_APP_URL")}};

const std::map<std::pair<QString, QString>, Setting> LINK_TO_STORE{
    {{AppStoreUtil::VASTORA, AppStoreUtil::APPLE_STORE}, Setting("PARLEZO_FREE_APPLE_ID")},
    {{AppStoreUtil::VASTORA, AppStoreUtil::GOOGLE_PLAY_STORE}, Setting("PARLEZO_FREE_GOOGLE_ID")},
    {{AppStoreUtil::CADENZO, AppStoreUtil::APPLE_STORE}, Setting("CADENZO_FREE_APPLE_ID")},
    {{AppStoreUtil::CADENZO, AppStoreUtil::GOOGLE_PLAY_STORE}, Setting("CADENZO_FREE_GOOGLE_ID")},
};

} // namespace

QString AppStoreUtil::getLinkToStore(const QString &store, const QString &app) {
    const auto found = LINK_TO_STORE.find({app, store});
    // An unknown pair and an empty setting end alike, in an empty link. `at` throws for an unknown
    // store, but is reached only for pairs found above, and their stores are both in the prefix
    // table.
    const QString id = found == LINK_TO_STORE.end() ? QString() : found->second.value();
    return id.isEmpty() ? QString() : STORE_URL_PREFIX.at(store) + id;
}

QString AppStoreUtil::getAppName(const QString &app) {
    return app == VASTORA ? "Parlezo" : app;
}
