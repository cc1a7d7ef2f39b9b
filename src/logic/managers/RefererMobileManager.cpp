/*
 * Keeps the latest link that the system hands to the game until it is fetched, and on Android also
 * requests it when it leads to the game's own site. A new link replaces one not fetched yet.
 */
#include "logic/managers/RefererMobileManager.h"

#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/device/DeviceFacts.h"
#include "platform/net/HttpTransport.h"

RefererMobileManager::RefererMobileManager() {
    _life.add(ApplicationEvents::instance().invoked, [this](const QString &link) { take(link); });
}

void RefererMobileManager::take(const QString &link) {
    static const QString TARGET = "target_url=";
    if (link.isEmpty() || link.contains("#code")) // the way back from a log-in elsewhere
        return;
    const qsizetype target = link.indexOf(TARGET);
    _link = target < 0 ? link : link.mid(target + TARGET.size());
    // The web site counts who has come from where.
    const QString site = GameConstants::SHARE_ROOT_URL;
    if (!DeviceFacts::instance().isAndroid() || site.isEmpty() || !_link.startsWith(site))
        return;
    Logger::info("Pinging server for tracking purpose...");
    HttpTransport::instance().send({.url = _link}, [] {});
}
