/*
 * Checks the scheme of an address against a fixed list before handing it to `opener`, which by
 * default asks the system and dispatches `notOpened` when that fails.
 */
#include "platform/device/AddressGate.h"

#include "platform/Log.h"
#include "platform/World.h"

#include <QDesktopServices>

AddressGate &AddressGate::instance() {
    return World::current().get<AddressGate>();
}

AddressGate::AddressGate()
    : opener([this](const QUrl &address) {
        if (!QDesktopServices::openUrl(address))
            notOpened.dispatch();
    }) {}

bool AddressGate::allows(const QUrl &address) {
    static const QStringList ALLOWED{
        "http",    "https",           "mailto",  "market",          "youtube",  "googlechrome-x-callback",
        "cadenzo", "cadenzo-premium", "parlezo", "parlezo-premium", "trivella", "trivella-premium",
    };
    // QUrl keeps schemes in lower case, so "HTTPS:" matches too. An address without a scheme is
    // refused.
    return ALLOWED.contains(address.scheme());
}

void AddressGate::open(const QString &address) const {
    if (const QUrl url(address); allows(url))
        opener(url);
    else
        Log().warn("An address was not opened", address);
}
