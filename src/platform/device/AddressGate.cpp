#include "platform/device/AddressGate.h"

#include "platform/Log.h"
#include "platform/World.h"

#include <QDesktopServices>

AddressGate &AddressGate::instance() {
    return World::current().get<AddressGate>();
}

AddressGate::AddressGate()
    : opener(QDesktopServices::openUrl) {}

void AddressGate::open(const QString &address) const {
    static const QStringList ALLOWED{
        "http",    "https",           "mailto",  "market",          "youtube",  "googlechrome-x-callback",
        "cadenzo", "cadenzo-premium", "parlezo", "parlezo-premium", "trivella", "trivella-premium",
    };
    const QUrl url(address);
    if (ALLOWED.contains(url.scheme()))
        opener(url);
    else
        Log().warn("An address was not opened", address);
}
