#include "platform/bridges/NativeCapabilities.h"

#include "platform/device/AddressGate.h"

#include <QFile>
#include <QStandardPaths>

bool NativeCapabilities::canOpenURL(const QString &address) const {
    const QUrl url(address);
    if (!AddressGate::allows(url) || url.scheme().startsWith("http"))
        return AddressGate::allows(url);
    // Where a desktop keeps a list of its programs, by what they open.
    const QByteArray entry = "\nx-scheme-handler/" + url.scheme().toUtf8() + '=';
    const QStringList folders = QStandardPaths::standardLocations(QStandardPaths::ApplicationsLocation);
    return std::any_of(folders.begin(), folders.end(), [&](const QString &folder) {
        QFile programs(folder + "/mimeinfo.cache");
        return programs.open(QIODevice::ReadOnly) && programs.readAll().contains(entry);
    });
}

void NativeCapabilities::openURL(const QString &address) {
    AddressGate::instance().open(address);
}

void NativeCapabilities::openExternalApplication(const QStringList &addresses, const QString &storeAddress) {
    const auto found = std::ranges::find_if(addresses, [this](const QString &address) { return canOpenURL(address); });
    const QString address = found == addresses.end() ? storeAddress : *found;
    if (!address.isEmpty())
        openURL(address);
}
