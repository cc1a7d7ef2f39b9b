/*
 * Holds the chat state from the server and carries it on until the next answer. Quizzes and
 * messages change `_state` directly, while the end of a wait is only worked out when `getState` is
 * called.
 */
#include "logic/records/ChatStatus.h"

#include "platform/World.h"

static qint64 now() {
    return World::current().clock.wallTime();
}

// A remaining 30 becomes the wall time plus 30,000 ms. The product is taken in 64 bits, as an
// `int` would overflow beyond 2,147,483 seconds.
ChatStatus::ChatTimeLimit::ChatTimeLimit(int interval, int remaining)
    : interval(interval)
    , freeAt(remaining > 0 ? now() + remaining * qint64(1000) : 0) {}

ChatStatus::ChatStatus(const JsonReader &json) {
    if (json.has("state"))
        _state = json.text("state");
    const JsonReader limits = json.object("limits");
    if (const JsonReader time = limits.object("TimeBetweenMessages"); limits.has("TimeBetweenMessages"))
        _time.emplace(time.int32("interval"), time.int32("remaining"));
    if (const JsonReader unlock = limits.object("UnlockWithChallenges"); limits.has("UnlockWithChallenges"))
        _unlock = {unlock.int32("required"), unlock.int32("remaining")};
    _isSubscribed = limits.has("Subscription");
}

QString ChatStatus::getState() const {
    // A wait that has run out doesn't help while quizzes are still required.
    const bool isWaitOver = _time && _time->freeAt > 0 && _time->freeAt <= now() && !_unlock;
    return isWaitOver && _state == SERVICE_UNAVAILABLE ? OK : _state;
}

int ChatStatus::getTimestampBeforeNextMessage() const {
    // Rounds up, so 1 ms left still gives 1 second and 1,001 ms give 2.
    return !_time ? 100'000'000 : _time->freeAt == 0 ? 0 : int(std::max(_time->freeAt - now() + 999, qint64(0)) / 1000);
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
    // With a time limit or a subscription, the last quiz alone doesn't open the chat.
    if (_unlock->remaining <= 0 && !_time && !_isSubscribed)
        _state = OK;
}

void ChatStatus::updateChatSendNextMessageTimestamp() {
    if (!_time)
        return;
    _time = ChatTimeLimit(_time->interval, _time->interval);
    _state = SERVICE_UNAVAILABLE;
}
