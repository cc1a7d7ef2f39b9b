#pragma once
#include "lumosdk/services/user/UserService.h"

// Where the platform keeps what the player and this opponent write to each other, or none.
inline LumoChat *chatWith(const QString &opponentId) {
    const LumoUser *opponent = UserService::instance().getCachedUserById(opponentId);
    return opponent ? opponent->chat() : nullptr;
}

// The same, also for an opponent whom the player has just met, of whom only the platform knows that yet.
inline Future<LumoChat *> fetchChat(const QString &opponentId) {
    if (LumoChat *chat = chatWith(opponentId))
        return Future<LumoChat *>::completed(chat);
    return UserService::instance().getUser(opponentId).chain([opponentId] {
        LumoChat *chat = chatWith(opponentId);
        return chat ? Future<LumoChat *>::completed(chat) : Future<LumoChat *>::failed();
    });
}
