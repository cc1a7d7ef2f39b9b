/*
 * The first check that fits decides, so their order is the rule: a block outranks a finished game,
 * that outranks missing matches, and these outrank VIP. After the second check on `state` only OK
 * and SERVICE_UNAVAILABLE remain, on which the later ones rely.
 */
#include "ui/chat/composer/composerState.h"

#include "logic/records/ChatStates.h"
#include "logic/records/PvPStatus.h"

QString composerState(const PvPStatus &challenge, bool isUserVip, bool isPaid) {
    if (!challenge.chatStatus)
        return ChatStates::UNAVAILABLE_OPPONENT;
    const ChatStatus &status = *challenge.chatStatus;
    const QString &state = status.getState();
    if (state == ChatStatus::USER_BLOCKED)
        return ChatStates::USER_BLOCKED;
    if (state != ChatStatus::OK && state != ChatStatus::SERVICE_UNAVAILABLE)
        return ChatStates::UNAVAILABLE_OPPONENT;
    if (challenge.hasBeenDeleted())
        return ChatStates::GAME_OVER;
    if (state != ChatStatus::OK && status.hasNotUnlockedChat())
        return ChatStates::NEED_MORE_MATCHES;
    if (isUserVip || challenge.hasVip)
        return ChatStates::UNLIMITED_MESSAGES;
    // Payment lifts only the message limit; where that isn't reached, it changes nothing.
    if (state == ChatStatus::OK || (isPaid && status.hasReachedMaxMessage()))
        return ChatStates::DAILY_FREE_MESSAGE;
    return status.hasReachedMaxMessage() ? ChatStates::POWERUP_MESSAGE : ChatStates::UNAVAILABLE_OPPONENT;
}
