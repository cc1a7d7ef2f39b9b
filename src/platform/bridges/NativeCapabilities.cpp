/*
 * Carries out requests through the native extension if it could be opened, and otherwise by
 * desktop means. Addresses pass AddressGate before they reach native code, and the remaining ones
 * are handed to AddressGate::open. In the other direction, the extension reports through onStatus,
 * which turns its codes into a signal or a log line.
 */
#include "platform/bridges/NativeCapabilities.h"

#include "platform/device/AddressGate.h"
#include "platform/Log.h"

#include <QFile>
#include <QStandardPaths>

namespace {

// Where a desktop keeps a list of its programs, by what they open.
bool hasProgramFor(const QString &scheme) {
    // The line break and the equals sign make this match a whole key: "tel" is not found in an
    // entry for "telnet".
    const QByteArray entry = "\nx-scheme-handler/" + scheme.toUtf8() + '=';
    const QStringList folders = QStandardPaths::standardLocations(QStandardPaths::ApplicationsLocation);
    return std::any_of(folders.begin(), folders.end(), [&](const QString &folder) {
        QFile programs(folder + "/mimeinfo.cache");
        return programs.open(QIODevice::ReadOnly) && programs.readAll().contains(entry);
    });
}

} // namespace

// The logger is chosen by `_device`, which works because that member is declared, and so
// initialised, before `_logger`.
NativeCapabilities::NativeCapabilities()
    : _logger(_device ? std::unique_ptr<INativeLogger>(std::make_unique<NativeLogger>(_device))
                      : std::make_unique<DefaultLogger>()) {
    if (_device)
        _device->status.add([this](const QString &code, const QString &text) { onStatus(code, text); });
}

// Without an extension the facts stay as they are; going on would overwrite them with empty texts.
void NativeCapabilities::readDevice() const {
    if (!_device)
        return;
    DeviceFacts &facts = DeviceFacts::instance();
    facts.model = call("getDeviceModel").toString();
    facts.osVersion = call("getOSVersion").toString();
}

bool NativeCapabilities::canOpenURL(const QString &address) const {
    const QUrl url(address);
    if (!AddressGate::allows(url))
        return false;
    // On a desktop, web addresses count as openable without a lookup, while another scheme needs a
    // program registered for it.
    return _device ? call("canOpenURL", {address}).toBool()
                   : url.scheme().startsWith("http") || hasProgramFor(url.scheme());
}

void NativeCapabilities::openURL(const QString &address) {
    if (_device && AddressGate::allows(QUrl(address)))
        call("openURL", {address});
    else
        AddressGate::instance().open(address);
}

void NativeCapabilities::openExternalApplication(const QStringList &addresses, const QString &storeAddress) {
    if (DeviceFacts::instance().isAndroid())
        return;
    if (_device) {
        const auto allowed = [](const QString &address) { return AddressGate::allows(QUrl(address)); };
        QStringList schemes;
        std::ranges::copy_if(addresses, std::back_inserter(schemes), allowed);
        // The native code gets the allowed addresses in their old order and makes the choice. A
        // store address that is not allowed arrives as an empty text.
        call("openExternalApplication", {schemes, allowed(storeAddress) ? storeAddress : QString()});
        return;
    }
    // The desktop chooses here: if the first address has no program and the second is a web page,
    // the second opens. The store is used only when none fits, and nothing happens if it is empty
    // too.
    const auto found = std::ranges::find_if(addresses, [this](const QString &address) { return canOpenURL(address); });
    const QString address = found == addresses.end() ? storeAddress : *found;
    if (!address.isEmpty())
        openURL(address);
}

void NativeCapabilities::redirectToTwitterAccount(const QString &account) {
    if (_device)
        call("redirectToTwitterAccount", {account});
    else
        AddressGate::instance().open("https://twitter.com/" + QUrl::toPercentEncoding(account));
}

void NativeCapabilities::redirectToPageId(const QString &pageId) {
    if (_device)
        call("redirectToPageId", {pageId});
    else
        AddressGate::instance().open("https://www.facebook.com/" + QUrl::toPercentEncoding(pageId));
}

void NativeCapabilities::processReferralLink(const QString &link) {
    if (_device && AddressGate::allows(QUrl(link)))
        call("processReferralLink", {link});
    else
        AddressGate::instance().open(link);
}

void NativeCapabilities::setLogging(bool isLogging) {
    // Set before the call, so that a message sent during it is already judged by the new choice.
    _isLogging = isLogging;
    call("setLogging", {isLogging});
}

// For OPEN_URL the text is the kind of target that was opened, and becomes the event's openType.
// Unknown codes are ignored.
void NativeCapabilities::onStatus(const QString &code, const QString &text) {
    if (code == "OPEN_URL")
        openUrlSuccess.dispatch({text});
    else if (code == "LOGGING" && _isLogging)
        Log("NativeCapabilities").info(text);
}
