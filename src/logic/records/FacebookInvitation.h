#pragma once
#include "logic/records/Lists.h"

#include <QStringList>

// Whom the player has just invited from the social network. Without anybody the invitation did not go out.
struct FacebookInvitation {
    FriendList friends = emptyList<Friend>();
    QStringList to, requests; // ids there: of the friends, and of what was sent to them
};
