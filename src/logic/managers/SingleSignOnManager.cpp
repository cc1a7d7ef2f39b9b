/*
 * Keeps the log-in under a single key in the device's store, which is opened under the name of the
 * in-house team or the usual one.
 */
#include "logic/managers/SingleSignOnManager.h"

#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "lumosdk/utils/TriggerFuture.h"

namespace {

constexpr auto KEY = "SSO";

} // namespace

SingleSignOnManager::SingleSignOnManager() {
    const QString team = GameConstants::instance().isInHouse ? GameConfig::INHOUSE_TEAM_ID : GameConfig::TEAM_ID;
    if (isSupported())
        _store.open(team + ".com.orbwell");
}

void SingleSignOnManager::setLoginCredentials(const QString &credentials) {
    // Only the first save since the start or the last removal is written; later ones are dropped,
    // even with other credentials.
    if (isSupported() && !std::exchange(_isSaved, true))
        _store.set(KEY, credentials);
}

Future<QString> SingleSignOnManager::getLoginCredentials() {
    const TriggerFuture<QString> credentials;
    _store.get(KEY, [credentials](const QString &text) { credentials.complete(text); });
    return credentials;
}

void SingleSignOnManager::removeLoginCredentials() {
    _isSaved = false;
    if (isSupported())
        _store.remove(KEY);
}
