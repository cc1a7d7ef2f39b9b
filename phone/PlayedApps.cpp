/*
 * Answers for a few apps by the scheme of an address and leaves the other addresses to the base
 * class. Opening such an address asks the player in a sheet, and the address is noted if the
 * player agrees.
 */
#include "PlayedApps.h"

#include "noteSent.h"
#include "Sheets.h"

namespace {

// Empty when the system opens it.
QString appFor(const QString &address) {
    static const std::map<QString, QString> APPS{{"cadenzo", "Cadenzo"}, {"parlezo", "Parlezo"}, {"market", "Market"}};
    // The scheme alone decides, whatever follows it. QUrl gives it in lower case, which the keys
    // have to match.
    const auto app = APPS.find(QUrl(address).scheme());
    return app == APPS.end() ? QString() : app->second;
}

} // namespace

bool PlayedApps::canOpenURL(const QString &address) const {
    return !appFor(address).isEmpty() || NativeCapabilities::canOpenURL(address);
}

void PlayedApps::openURL(const QString &address) {
    const QString app = appFor(address);
    if (app.isEmpty())
        return NativeCapabilities::openURL(address);
    Sheets::instance().ask({.service = app, .text = app + " would start with " + address, .choices = {"Open"}},
                           [=](const SheetAnswer &answer) {
                               // A sheet closed in another way leaves no note.
                               if (answer.ending == SheetAnswer::Chosen)
                                   noteSent(app, address);
                           });
}
