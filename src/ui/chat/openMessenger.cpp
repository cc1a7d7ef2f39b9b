/*
 * Turns the opponent's id into a path for the messenger, or into an empty path if there is no id.
 */
#include "ui/chat/openMessenger.h"

#include "logic/managers/MobileAppsUtil.h"
#include "logic/records/PvPStatus.h"

#include <QUrl>

void openMessenger(const PvPStatus &challenge, const QString &trackingRef) {
    // Encoding keeps a slash in the id from splitting the path.
    const QString opponent = QUrl::toPercentEncoding(challenge.getOpponentVastoId());
    MobileAppsUtil::launchParlezo(opponent.isEmpty() ? QString() : "/chat/contact/" + opponent, trackingRef);
}
