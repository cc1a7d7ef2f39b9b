/*
 * Keeps one log-in text under a fixed key in the device's shared store. Nothing is written or
 * removed until open has found the store supported.
 */
#include "lumosdk/bridges/SingleSignOnManager.h"

#include "lumosdk/utils/TriggerFuture.h"
#include "platform/bridges/SingleSignOn.h"

namespace {

constexpr auto KEY = "SSO";

} // namespace

void SingleSignOnManager::open(const QString &accessGroup) {
    SingleSignOn &store = SingleSignOn::instance();
    _isOpen = store.isSupported();
    if (_isOpen)
        store.open(accessGroup);
}

void SingleSignOnManager::setLoginCredentials(const QString &credentials) {
    // While the store is closed the exchange is not reached, so a call after open still saves.
    // Once saved, further texts are ignored until removeLoginCredentials resets the flag.
    if (_isOpen && !std::exchange(_isSaved, true))
        SingleSignOn::instance().set(KEY, credentials);
}

Future<QString> SingleSignOnManager::getLoginCredentials() const {
    // The callback holds its own copy of the future, so it can complete it after this method has
    // returned.
    const TriggerFuture<QString> credentials;
    SingleSignOn::instance().get(KEY, [credentials](const QString &text) { credentials.complete(text); });
    return credentials;
}

void SingleSignOnManager::removeLoginCredentials() {
    _isSaved = false;
    if (_isOpen)
        SingleSignOn::instance().remove(KEY);
}
