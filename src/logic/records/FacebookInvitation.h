#pragma once
#include "logic/records/Lists.h"

#include <QStringList>

// Whom the player has just invited from the social network.
struct FacebookInvitation {
    FriendList friends = emptyList<Friend>();
    QStringList to, requests; // ids there: of the friends, and of what was sent to them
    QString error;            // why nothing was sent; then the friends are those who were asked for last
};
