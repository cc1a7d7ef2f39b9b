/*
 * Keeps a challenge between the player and an opponent: who is who, the scores, the turn and the
 * rank in a list. The server describes two sides, a and b, which initWithObject translates into
 * user and opponent; setLumoInfo can then lay the platform's profile over the opponent's name and
 * picture. A quiz may be absent, so most methods that read it check first. Chat figures come from
 * the cached platform user if there is one, otherwise from the counts the server sent. The
 * priority is stored, not computed during sorting, so it must be refreshed when the turn changes.
 */
#include "logic/records/PvPStatus.h"

#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "lumosdk/core/PersonName.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoMessage.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/UserService.h"
#include "platform/data/shortened.h"
#include "platform/files/StorageManager.h"

namespace {

// By opponent, what the player has decided about invitations through the social network.
constexpr auto PVPS_FILE_URI = "PvPs.file";
constexpr auto NO_INVITATIONS = "fbNotifDisabled";

int scoreOf(const JsonReader &json, const QString &key) {
    return loose::leadingInt32(json.text(key));
}

} // namespace

void PvPStatus::initWithObject(const JsonReader &json, const QString &userId, qint64 now) {
    // An answer without a quiz is only logged, and the rest is still read.
    if (json.has("quiz"))
        quiz = std::make_shared<Quiz>(json.object("quiz"), userId);
    else
        Logger::error("Current PvPStatus has no quiz");
    if (!json.has("opponentName"))
        Logger::warn("Opponent Name is not defined");
    pvpId = json.text("pvpId");
    opponentName = json.text("opponentName");
    opponentFbName = json.text("opponentFbName");
    opponentFacebookId = json.text("opponentFuid");
    opponentPictureUrl = json.text("opponentPictureUrl");

    const QString aId = json.text("aId"), bId = json.text("bId");
    // In both error cases the opponent's id and all scores keep their earlier values, as nothing
    // tells which side is the user's.
    if (aId.isEmpty() || bId.isEmpty()) {
        Logger::error("Cannot determine who is who", "Missing aId and bId");
    } else if (aId != userId && bId != userId) {
        Logger::error("Current user is not one from the PvpStatus");
    } else {
        // With aId "7", bId "9" and user "9", the user is "b": the opponent's id is "7", and the
        // user's weekly score is read from "bWeeklyScore".
        const QString user = aId == userId ? "a" : "b", opponent = aId == userId ? "b" : "a";
        opponentId = aId == userId ? bId : aId;
        userWeeklyScore = scoreOf(json, user + "WeeklyScore");
        opponentWeeklyScore = scoreOf(json, opponent + "WeeklyScore");
        userPreviousWeeklyScore = scoreOf(json, user + "PreviousWeeklyScore");
        opponentPreviousWeeklyScore = scoreOf(json, opponent + "PreviousWeeklyScore");
        userGlobalScore = scoreOf(json, user + "GlobalScore");
        opponentGlobalScore = scoreOf(json, opponent + "GlobalScore");
    }

    deleterId = json.text("deleterId");
    isRandomEncounter = json.flag("isRandomEncounter");
    shouldNudgeWithFacebook = json.flag("shouldNudgeWithFb");
    isFbFriend = json.flag("isFbFriend");
    isOpponentOnline = json.flag("opponentOnline");
    // When this is absent, the previous winner stays as it was instead of being taken for the
    // opponent.
    if (json.has("hasWonPreviousQuiz"))
        _previousWinner = json.flag("hasWonPreviousQuiz") ? Winner::User : Winner::Opponent;
    if (json.isSent("chat")) {
        const JsonReader chat = json.object("chat");
        chatStatus = ChatStatus(chat.object("chatStatus"));
        _unreadMessagesCount = chat.int32("count");
        _messagesSentCount = chat.int32("messagesSentCount");
        _messagesReceivedCount = chat.int32("messagesReceivedCount");
    }
    // Has to come last, because it depends on the quiz read above.
    _priority = computePriority(now);
}

// For an opponent just found or invited. The friend may be null; if given, it is kept as a
// fallback for name, id and picture, and the nudge through the social network is switched on
// whatever the server says.
void PvPStatus::initWithOpponentData(const JsonReader &answer, const std::shared_ptr<Friend> &invited) {
    pvpId = answer.text("pvpId");
    opponentId = answer.text("opponentId");
    opponentName = answer.text("opponentName");
    opponentFacebookId = answer.text("opponentFuid");
    isRandomEncounter = answer.flag("isRandomEncounter");
    isOpponentOnline = answer.flag("opponentOnline");
    friendRecord = invited;
    isOpponentFriendWithUser = invited != nullptr;
    shouldNudgeWithFacebook = answer.flag("shouldNudgeWithFb") || invited;
    chatStatus = ChatStatus(answer.object("chatStatus"));
}

void PvPStatus::setLumoInfo(const LumoUser &opponent) {
    const LumoProfile *profile = opponent.profile();
    if (!profile)
        return;
    // The placeholder for an unknown name must not cover the name that the server gave. The short
    // name is set along with the full one and takes precedence in getOpponentName.
    if (const QString name = profile->displayName(); name != PersonName::UNKNOWN) {
        opponentName = name;
        shortName = profile->anonName();
    }
    if (const QString picture = profile->pictureURL(); !picture.isEmpty())
        opponentPictureUrl = picture;
    opponentFacebookId = profile->facebookID();
    hasVip = opponent.hasVIP();
}

// The order is short name, name of the friend, name from the server, and "Opponent" if all of
// these are empty.
QString PvPStatus::getOpponentName() const {
    constexpr int MOST_LETTERS = 40;
    if (shortName.isEmpty() && friendRecord)
        return shortened(friendRecord->getPlayingName(), MOST_LETTERS);
    const QString &name = shortName.isEmpty() ? opponentName : shortName;
    return name.isEmpty() ? "Opponent" : shortened(name, MOST_LETTERS);
}
QString PvPStatus::getOpponentFacebookId() const {
    return opponentFacebookId.isEmpty() && friendRecord ? friendRecord->facebookId : opponentFacebookId;
}
QString PvPStatus::getOpponentPictureUrl() const {
    return opponentPictureUrl.isEmpty() && friendRecord ? friendRecord->pictureUrl : opponentPictureUrl;
}

bool PvPStatus::hasBeenCreatedRecently(qint64 now) const {
    // Uses the same threshold as canNudge, but counts from the creation of the quiz, not from the
    // last notification.
    return quiz && !getIsUserTurn() && now - quiz->createdAt < NUDGE_TIME_THRESHOLD;
}

bool PvPStatus::isShownToUser(const QString &userId) const {
    // A deleted challenge disappears for the one who deleted it and stays visible to the other
    // player.
    if (hasBeenDeleted())
        return deleterId != userId;
    // The opponent hears of a new challenge once its first quiz was played.
    return !isFirstChallenge() || getIsUserTurn() || (quiz && quiz->createdBy == userId);
}

// The first challenge matters only when it is the user's turn; otherwise the rank depends on
// whether enough time has passed for a nudge.
PvPStatus::Priority PvPStatus::computePriority(qint64 now) const {
    if (getIsUserTurn())
        return isFirstChallenge() ? Priority::NewChallenge : Priority::UserTurn;
    return canNudge(now) ? Priority::CanNudge : Priority::Waiting;
}

// True when the user has the second turn, or when it is neither the user's turn nor a second turn.
// Without a quiz nothing is hidden.
bool PvPStatus::isHidingResult() const {
    return quiz && (quiz->getIsUserSecondTurn() || !(quiz->getIsUserTurn() || quiz->getIsSecondTurn()));
}
int PvPStatus::getUserScoreWithoutSpoiler() const {
    // Takes off the point that would give away the result: 3 becomes 2 if the user won the
    // previous quiz and the result is still hidden. The check for more than 0 keeps a score of 0
    // from becoming -1.
    return userWeeklyScore - (userWeeklyScore > 0 && _previousWinner == Winner::User && isHidingResult());
}
int PvPStatus::getOpponentScoreWithoutSpoiler() const {
    return opponentWeeklyScore - (opponentWeeklyScore > 0 && _previousWinner == Winner::Opponent && isHidingResult());
}

void PvPStatus::updatePlayerAndOpponentScores(bool userWon) {
    // There is no draw here: whatever is not a win for the user counts for the opponent, in the
    // weekly and the global score alike.
    ++(userWon ? userWeeklyScore : opponentWeeklyScore);
    ++(userWon ? userGlobalScore : opponentGlobalScore);
    if (chatStatus)
        chatStatus->updateChatUnlockWithMatches();
}

void PvPStatus::setPlayed() {
    // Needs a quiz, unlike the two methods below, which do nothing without one.
    quiz->setPlayed();
    // The stored priority would still say that it is the user's turn, and the list would sort the
    // challenge too high.
    if (!getIsUserTurn())
        _priority = Priority::Waiting;
}
void PvPStatus::setCompletedState() {
    if (quiz)
        quiz->setCompletedState();
}
void PvPStatus::setWaitingState() {
    if (quiz)
        quiz->setWaitingState();
}

bool PvPStatus::canNudge(qint64 now) const {
    // Without a known last notification there is no nudge, and neither is there one when exactly
    // the threshold has passed.
    return quiz && !getIsUserTurn() && quiz->lastNotification && now - *quiz->lastNotification > NUDGE_TIME_THRESHOLD;
}

bool PvPStatus::nudgeWithFacebook() const {
    // Decisions are filed by opponent id, so without one there is nothing to look up.
    if (opponentId.isEmpty())
        return true;
    if (getOpponentFacebookId().isEmpty() || !isOpponentFriendWithUser)
        return false;
    const QVariantMap decisions = StorageManager::instance().loadObject(PVPS_FILE_URI).toMap();
    // An opponent who is not in the file yields an empty map and thus false, so invitations are on
    // until the player declines them.
    return !decisions[opponentId].toMap()[NO_INVITATIONS].toBool();
}

void PvPStatus::rememberDontSendInvite() const {
    if (opponentId.isEmpty())
        return;
    // The whole file is read, changed and written back, which keeps the decisions about other
    // opponents.
    QVariantMap decisions = StorageManager::instance().loadObject(PVPS_FILE_URI).toMap();
    QVariantMap decision = decisions[opponentId].toMap();
    decision[NO_INVITATIONS] = true;
    // The inner map is a copy, so it must be put back for the change to be stored.
    decisions[opponentId] = decision;
    StorageManager::instance().storeObject(PVPS_FILE_URI, decisions);
}

void PvPStatus::updateLastNotification(qint64 time) {
    // The time only moves forward, so an older notification that arrives late does not bring the
    // next nudge closer. A quiz without a time stays without one.
    if (quiz && quiz->lastNotification)
        quiz->lastNotification = std::max(*quiz->lastNotification, time);
}

// Looks only in the cache. Null means that the opponent is not cached or has no chat, and callers
// then use the server's counts.
const LumoChat *PvPStatus::findChat() const {
    const LumoUser *opponent = UserService::instance().getCachedUserById(getOpponentVastoId());
    return opponent ? opponent->chat() : nullptr;
}

int PvPStatus::getUnreadMessageCount() const {
    const LumoChat *chat = findChat();
    return chat ? chat->nbUnread() : _unreadMessagesCount;
}

int PvPStatus::getMessagesReceivedCount() const {
    const LumoChat *chat = findChat();
    if (!chat)
        return _messagesReceivedCount;
    // findChat has just found this user in the cache, so the lookup is not checked again.
    const LumoProfile *opponent = UserService::instance().getCachedUserById(getOpponentVastoId())->profile();
    const auto received = std::ranges::count(chat->messages(), opponent, &LumoMessage::sender);
    return std::max(_messagesReceivedCount, int(received)); // often only the latest message is known here
}

bool PvPStatus::hasAlreadyChatAgainstOpponent() const {
    const LumoChat *chat = findChat();
    // A message in either direction is enough.
    return chat ? chat->latestMessage() != nullptr : _messagesSentCount > 0 || _messagesReceivedCount > 0;
}

// Sorts by stored priority, then opponents who are online, then more unread messages: 3 and 1 are
// compared as -3 and -1, so 3 comes first. Among those with nothing unread, the longest without a
// notification leads, and a missing time counts as 0. With unread messages the time is ignored,
// and equal entries keep their order.
void PvPStatus::sortOnPriority(std::vector<std::shared_ptr<PvPStatus>> &challenges) {
    std::ranges::stable_sort(challenges, {}, [](const std::shared_ptr<PvPStatus> &each) {
        const int unread = each->getUnreadMessageCount();
        const qint64 notified = each->quiz ? each->quiz->lastNotification.value_or(0) : 0;
        return std::tuple(each->_priority, !each->isOpponentOnline, -unread, unread ? 0 : notified);
    });
}

int PvPStatus::getMaxDisplayedChallenges(const GameConstants &constants, bool isUserVip) {
    // VIP status is checked first, so it decides even in the premium app.
    if (isUserVip)
        return constants.maxDisplayedChallengesVip;
    return constants.isPremium ? constants.maxDisplayedChallengesPremium : constants.maxDisplayedChallengesFree;
}
