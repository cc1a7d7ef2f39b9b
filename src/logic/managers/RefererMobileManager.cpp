#include "logic/managers/RefererMobileManager.h"

#include "platform/device/ApplicationEvents.h"

RefererMobileManager::RefererMobileManager() {
    _life.add(ApplicationEvents::instance().invoked, [this](const QString &link) { take(link); });
}

void RefererMobileManager::take(const QString &link) {
    static const QString TARGET = "target_url=";
    if (link.isEmpty() || link.contains("#code")) // the way back from a log-in elsewhere
        return;
    const qsizetype target = link.indexOf(TARGET);
    _link = target < 0 ? link : link.mid(target + TARGET.size());
}
