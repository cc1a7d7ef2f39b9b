/*
 * Reads the JSON fields of a request and finds the player who sent it, refusing those without a
 * fitting token.
 */
#include "Call.h"

#include "logic/server/Errors.h"
#include "lumosdk/constants/LumoSdkErrors.h"
#include "platform/data/Json.h"
#include "platform/data/Loose.h"
#include "state/Time.h"

namespace backend {

QJsonValue Call::json(const QString &field) const {
    // Unreadable JSON becomes null, which makes list() empty.
    return parseJson(text(field)).value_or(QJsonValue());
}

QStringList Call::list(const QString &field) const {
    QStringList texts;
    for (const QJsonValue &element : json(field).toArray())
        texts << loose::text(element);
    return texts;
}

Player &Call::player() const {
    const QString token = text("authToken");
    const auto isOwner = [&](const Player &player) { return !token.isEmpty() && player.tokens.contains(token); };
    // Without a userId the token alone finds the player. With one, the token is checked
    // afterwards, and an empty token fits nobody.
    Player *const player = has("userId") ? _state.player(text("userId")) : _state.find(isOwner);
    if (!player)
        throw Refusal{_side == Game ? Errors::UNKNOWN_USER : LumoSdkErrors::AUTHENTICATION_FAILED};
    if (!isOwner(*player))
        throw Refusal{Errors::USER_NOT_AUTHENTICATED};
    player->lastSeen = now();
    return *player;
}

} // namespace backend
