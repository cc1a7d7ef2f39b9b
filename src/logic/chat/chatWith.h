#pragma once
#include "lumosdk/services/user/UserService.h"

// Where the platform keeps what the player and this opponent write to each other, or none.
inline LumoChat *chatWith(const QString &opponentId) {
    const LumoUser *opponent = UserService::instance().getCachedUserById(opponentId);
    return opponent ? opponent->chat() : nullptr;
}
