#pragma once
#include "logic/records/ChatStatus.h"
#include "logic/records/Friend.h"
#include "logic/records/Quiz.h"

struct GameConstants;
class LumoChat;
class LumoUser;

// A challenge: quiz after quiz between the player and one opponent. All times are seconds since 1970.
class PvPStatus {
public:
    static constexpr int NUDGE_TIME_THRESHOLD = 86400; // seconds

    // A challenge of the player's list.
    void initWithObject(const JsonReader &json, const QString &userId, qint64 now);
    // One that begins with the answer that brings its first quiz. The opponent may be an invited friend.
    void initWithOpponentData(const JsonReader &answer, const std::shared_ptr<Friend> &invited);
    // The platform knows more of the opponent.
    void setLumoInfo(const LumoUser &opponent);

    QString pvpId, opponentId;
    QString opponentName, shortName, opponentFbName, opponentFacebookId, opponentPictureUrl;
    std::shared_ptr<Friend> friendRecord; // null for an opponent who is no friend
    std::shared_ptr<Quiz> quiz;           // the current one; null until it has come
    std::optional<ChatStatus> chatStatus;
    QString deleterId; // the player who has given up the challenge

    // Quizzes won.
    int userWeeklyScore = 0, opponentWeeklyScore = 0;
    int userPreviousWeeklyScore = 0, opponentPreviousWeeklyScore = 0;
    int userGlobalScore = 0, opponentGlobalScore = 0;

    bool isOpponentOnline = false;
    bool isRandomEncounter = false;
    bool hasVip = false;                   // the opponent
    bool isFbFriend = false;               // by the server, which then pays more coins
    bool isOpponentFriendWithUser = false; // by the friends that the device knows
    bool shouldNudgeWithFacebook = false;
    bool canPostOnOpponentWall = false;

    // The platform knows only players without a "-" in their id.
    QString getOpponentVastoId() const { return opponentId.contains('-') ? QString() : opponentId; }
    QString getOpponentName() const;
    QString getOpponentFacebookId() const;
    QString getOpponentPictureUrl() const;

    bool getIsUserTurn() const { return quiz && quiz->getIsUserTurn(); }
    bool isFirstChallenge() const { return userGlobalScore == 0 && opponentGlobalScore == 0; }
    bool hasBeenCreatedRecently(qint64 now) const;
    bool hasBeenDeleted() const { return !deleterId.isEmpty(); }
    bool isOpponentDeleter() const { return hasBeenDeleted() && deleterId == opponentId; }
    bool isShownToUser(const QString &userId) const;

    // The scores of the week as far as the player has seen their quizzes.
    int getUserScoreWithoutSpoiler() const;
    int getOpponentScoreWithoutSpoiler() const;
    void updatePlayerAndOpponentScores(bool userWon);
    // In news that do not know of it yet, so that the challenge also finds its place in the list.
    void setPlayed();
    void setCompletedState();
    void setWaitingState();

    bool canNudge(qint64 now) const;
    // Whether the nudge may also go out through the social network, unless the player has declined that for good.
    bool nudgeWithFacebook() const;
    void rememberDontSendInvite() const;
    // The server may not know yet of a nudge made here.
    void updateLastNotification(qint64 time);

    // By the conversation itself where it is known here, else by what the game server has counted.
    int getUnreadMessageCount() const;
    int getMessagesReceivedCount() const;
    bool hasAlreadyChatAgainstOpponent() const;

    // The order of the home list.
    static void sortOnPriority(std::vector<std::shared_ptr<PvPStatus>> &challenges);
    static int getMaxDisplayedChallenges(const GameConstants &constants, bool isUserVip);

private:
    enum class Priority { NewChallenge, UserTurn, CanNudge, Waiting };
    enum class Winner { Unknown, User, Opponent };

    Priority computePriority(qint64 now) const;
    bool isHidingResult() const;
    const LumoChat *findChat() const;

    // As it was when the list came: a nudge does not move the challenge at once.
    Priority _priority = Priority::NewChallenge;
    Winner _previousWinner = Winner::Unknown;
    int _unreadMessagesCount = 0, _messagesSentCount = 0, _messagesReceivedCount = 0;
};
