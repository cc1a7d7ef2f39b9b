#include "logic/records/ChatStatus.h"

ChatStatus::ChatStatus(const JsonReader &json) {
    if (json.has("state"))
        _state = json.text("state");
    const JsonReader limits = json.object("limits");
    if (const JsonReader time = limits.object("TimeBetweenMessages"); limits.has("TimeBetweenMessages"))
        _time = {time.int32("interval"), time.int32("remaining")};
    if (const JsonReader unlock = limits.object("UnlockWithChallenges"); limits.has("UnlockWithChallenges"))
        _unlock = {unlock.int32("required"), unlock.int32("remaining")};
    _isSubscribed = limits.has("Subscription");
}

void ChatStatus::updateChatStatusWithOpponentInfo(const JsonReader &info) {
    // The first one that is known decides.
    if (info.has("opponentChatActivated")) {
        if (!info.flag("opponentChatActivated"))
            _state = OPPONENT_DEACTIVATED;
    } else if (info.has("opponentAbuser")) {
        if (info.flag("opponentAbuser"))
            _state = OPPONENT_BLOCKED;
    } else if (info.flag("userIsFiltered") && _state != SERVICE_UNAVAILABLE) {
        _state = USER_FILTERED_BY_OPPONENT;
    }
}

void ChatStatus::updateChatUnlockWithMatches() {
    if (!_unlock || _state != SERVICE_UNAVAILABLE)
        return;
    --_unlock->remaining;
    if (_unlock->remaining <= 0 && !_time && !_isSubscribed)
        _state = OK;
}

void ChatStatus::updateChatSendNextMessageTimestamp() {
    if (!_time)
        return;
    _time->remaining = _time->interval;
    _state = SERVICE_UNAVAILABLE;
}
