#pragma once
#include "platform/data/JsonReader.h"

#include <optional>

// Whether the two players of a challenge may chat. Limits there are only where the server has set them.
class ChatStatus {
public:
    static constexpr auto OK = "OK", USER_BLOCKED = "UserBlocked", SERVICE_UNAVAILABLE = "ServiceUnavailable",
                          OPPONENT_BLOCKED = "OpponentBlocked", USER_FILTERED_BY_OPPONENT = "UserFiltered",
                          OPPONENT_DEACTIVATED = "OpponentDeactivated";

    // Nothing known reads as unavailable.
    explicit ChatStatus(const JsonReader &json = {});

    QString getState() const;
    // Free messages need some time between them.
    bool hasReachedMaxMessage() const { return _time.has_value(); }
    int getTimestampBeforeNextMessage() const; // seconds from now on
    // The chat opens after some quizzes.
    bool hasNotUnlockedChat() const { return _unlock.has_value(); }
    int getNumberMatchBeforeUnlock() const { return _unlock ? _unlock->remaining : 1000; }
    int getRequiredNumberMatchToUnlock() const { return _unlock ? _unlock->required : 1000; }
    bool hasSubscription() const { return _isSubscribed && !_time; }

    // What happens between two answers of the server: a quiz brings news of the opponent, a quiz ends, a message is
    // sent.
    void updateChatStatusWithOpponentInfo(const JsonReader &info);
    void updateChatUnlockWithMatches();
    void updateChatSendNextMessageTimestamp();

private:
    struct ChatTimeLimit {
        ChatTimeLimit(int interval, int remaining);
        int interval;  // seconds
        qint64 freeAt; // milliseconds since 1970; 0 without a wait
    };
    struct ChatUnlockLimit {
        int required, remaining; // quizzes
    };

    QString _state = SERVICE_UNAVAILABLE;
    std::optional<ChatTimeLimit> _time;
    std::optional<ChatUnlockLimit> _unlock;
    bool _isSubscribed;
};
