/*
 * Checks a challenge between two players as the player with id 7 sees it: which side is theirs,
 * whose turn it is, when a nudge is allowed, which scores are held back, and how the home list is
 * filtered and sorted. Most tests describe a challenge and its quiz as JSON, let the fixture's
 * helpers build a PvPStatus from them at the fixed time NOW, and ask its methods. The last tests
 * start from a bare PvPStatus or go through the stored file.
 */
#include "logic/records/PvPStatus.h"

#include "logic/GameConstants.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"
#include "support/json.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

constexpr qint64 NOW = 4'000'000'000, DAY = 86400; // beyond 32 bits

struct PvPStatusTest : testing::Test {
    QTemporaryDir folder;
    // Must stay below folder, whose path it needs while the members are built in order; being
    // destroyed in reverse, it is also gone before the folder is removed.
    World world{Clock::Mode::ByHand, folder.path()};
    LogLines logged;

    // Player 7 against player 42. The members replace the usual ones.
    static std::shared_ptr<PvPStatus> challenge(const QString &members = "{}", const QString &quiz = "{}") {
        // One id is text and the other a number, so both forms are covered throughout. The score
        // of 3 keeps the challenge from counting as a new one, which tests ask for with
        // aGlobalScore 0.
        QJsonObject all{{"aId", "42"}, {"bId", 7}, {"opponentName", "Ben"}, {"aGlobalScore", 3}};
        const QJsonObject given = json(members).all();
        for (const QString &key : given.keys())
            all[key] = given[key];
        // An empty text leaves the quiz out altogether, which is not the same as the empty object
        // used by default.
        if (!quiz.isEmpty())
            all["quiz"] = json(quiz).all();
        const auto made = std::make_shared<PvPStatus>();
        made->initWithObject(all, "7", NOW);
        return made;
    }
    static QString quiz(const QString &createdBy, const QString &state, qint64 lastNotification = 0) {
        return QString(R"({"createdBy": "%1", "currentState": "%2", "lastNotification": %3})")
            .arg(createdBy, state)
            .arg(lastNotification);
    }
};

} // namespace

TEST_F(PvPStatusTest, thePlayerMayBeEitherSide) {
    const QString scores = R"(, "aWeeklyScore": 1, "bWeeklyScore": "2", "aPreviousWeeklyScore": "3 wins",
                               "bPreviousWeeklyScore": null, "aGlobalScore": 5, "bGlobalScore": "x"})";
    const auto isB = challenge(R"({"aId": "42", "bId": 7)" + scores),
               isA = challenge(R"({"aId": 7, "bId": "42")" + scores);
    EXPECT_EQ(isB->opponentId, "42");
    EXPECT_EQ(isA->opponentId, "42");
    // The player's scores come from the b members when bId is 7 and from the a members when aId
    // is. Text is read as far as it is a number: "3 wins" gives 3 and "x" gives 0.
    EXPECT_EQ(isB->userWeeklyScore, 2);
    EXPECT_EQ(isA->userWeeklyScore, 1);
    EXPECT_EQ(isB->opponentPreviousWeeklyScore, 3);
    EXPECT_EQ(isB->userGlobalScore, 0);
    EXPECT_EQ(isB->opponentGlobalScore, 5);

    // Clears what the two challenges above may have logged, so that the count below belongs to the
    // one without player 7.
    LogLines::lines.clear();
    const auto ofOthers = challenge(R"({"aId": "1", "bId": "2")" + scores);
    EXPECT_TRUE(ofOthers->opponentId.isEmpty());
    EXPECT_EQ(ofOthers->userWeeklyScore + ofOthers->opponentWeeklyScore, 0);
    EXPECT_EQ(LogLines::lines.size(), 1);
}

TEST_F(PvPStatusTest, theHomeListShowsFirstWhatThePlayerCanDo) {
    const QString turn = quiz("42", "completed"), waiting = quiz("7", "secondPlayerTurn", NOW - DAY);
    const struct {
        QString members, quiz;
    } inOrder[]{
        {R"({"pvpId": "new", "aGlobalScore": 0})", turn},
        {R"({"pvpId": "online", "opponentOnline": true})", turn},
        {R"({"pvpId": "5 unread", "chat": {"count": 5}})", quiz("42", "completed", NOW)},
        {R"({"pvpId": "3 unread", "chat": {"count": 3}})", quiz("42", "completed", NOW)},
        {R"({"pvpId": "also 3 unread", "chat": {"count": 3}})", quiz("42", "completed", 1)},
        {R"({"pvpId": "never notified"})", R"({"createdBy": "42", "currentState": "completed"})"},
        {R"({"pvpId": "notified long ago"})", quiz("42", "completed", 1)},
        {R"({"pvpId": "notified"})", quiz("42", "completed", NOW)},
        {R"({"pvpId": "nudge"})", quiz("7", "secondPlayerTurn", NOW - DAY - 1)},
        {R"({"pvpId": "no quiz", "opponentOnline": true})", ""},
        {R"({"pvpId": "waiting"})", waiting},
    };
    // The table is the expected order: no points yet, opponent online, more unread messages, the
    // player's turn with the longest-past notification first, a nudge that is due, then the rest.
    // Being online does not lift a challenge without a quiz.
    std::vector<std::shared_ptr<PvPStatus>> challenges;
    QStringList expected, sorted;
    for (const auto &[members, quiz] : inOrder) {
        challenges.push_back(challenge(members, quiz));
        expected << challenges.back()->pvpId;
    }
    std::ranges::rotate(challenges, challenges.begin() + 5); // keeps those that are equal in their order
    // The input now runs from waiting, no quiz and nudge to new, online, 5 unread, 3 unread and
    // also 3 unread. The last two tie, so the sort must be stable to leave them as they are.
    std::ranges::reverse(challenges.begin(), challenges.begin() + 6);
    PvPStatus::sortOnPriority(challenges);
    for (const auto &each : challenges)
        sorted << each->pvpId;
    EXPECT_EQ(sorted.join(", "), expected.join(", "));
}

TEST_F(PvPStatusTest, theOpponentIsNudgedOnceADay) {
    const auto waiting = challenge("{}", quiz("7", "secondPlayerTurn", NOW - DAY));
    // More than a full day must have passed: exactly 86400 seconds is too early, one more is
    // enough. The update to 1 must not move the time back from NOW, or the nudge would be allowed
    // at NOW + DAY.
    EXPECT_FALSE(waiting->canNudge(NOW));
    EXPECT_TRUE(waiting->canNudge(NOW + 1));
    waiting->updateLastNotification(NOW);
    waiting->updateLastNotification(1);
    EXPECT_FALSE(waiting->canNudge(NOW + DAY));
    EXPECT_TRUE(waiting->canNudge(NOW + DAY + 1));

    EXPECT_FALSE(challenge("{}", quiz("42", "completed", 1))->canNudge(NOW)) << "the player's turn";
    for (const QString quiz :
         {R"({"createdBy": "7", "currentState": "secondPlayerTurn", "lastNotification": null})", ""}) {
        const auto never = challenge("{}", quiz);
        // Without a quiz, or with a null time, the update must not open the way to a nudge,
        // although 1 is far more than a day before NOW.
        never->updateLastNotification(1);
        EXPECT_FALSE(never->canNudge(NOW)) << qPrintable(quiz);
    }
}

TEST_F(PvPStatusTest, aPointShowsOnceItsQuizWasSeen) {
    const struct {
        const char *createdBy, *state;
        bool isHidden;
    } cases[]{
        {"7", "init", false}, {"7", "secondPlayerTurn", false}, {"7", "completed", true},
        {"42", "init", true}, {"42", "secondPlayerTurn", true}, {"42", "completed", false},
    };
    const QString scores = R"({"aWeeklyScore": 2, "bWeeklyScore": 3, "hasWonPreviousQuiz": %1})";
    // The last point stays hidden while the player has yet to see the quiz that follows: their own
    // once completed, the opponent's until it is. With 3 to 2, a win shows as 2 to 2 and a loss as
    // 3 to 1.
    for (const auto &[createdBy, state, isHidden] : cases) {
        const auto won = challenge(scores.arg("true"), quiz(createdBy, state)),
                   lost = challenge(scores.arg("false"), quiz(createdBy, state));
        EXPECT_EQ(won->getUserScoreWithoutSpoiler(), isHidden ? 2 : 3) << createdBy << ' ' << state;
        EXPECT_EQ(won->getOpponentScoreWithoutSpoiler(), 2) << createdBy << ' ' << state;
        EXPECT_EQ(lost->getUserScoreWithoutSpoiler(), 3) << createdBy << ' ' << state;
        EXPECT_EQ(lost->getOpponentScoreWithoutSpoiler(), isHidden ? 1 : 2) << createdBy << ' ' << state;
    }
    const QString hiding = quiz("7", "completed");
    // The hidden point is not taken from a score of 0, which would show -1. Without
    // hasWonPreviousQuiz there is no point to hide.
    EXPECT_EQ(challenge(R"({"hasWonPreviousQuiz": true})", hiding)->getUserScoreWithoutSpoiler(), 0) << "a new week";
    EXPECT_EQ(challenge(R"({"bWeeklyScore": 3})", hiding)->getUserScoreWithoutSpoiler(), 3) << "no quiz before";
}

TEST_F(PvPStatusTest, someChallengesAreNotListed) {
    const struct {
        QString members, quiz;
        bool isShown;
    } cases[]{
        {R"({"deleterId": "7"})", quiz("42", "completed"), false},
        {R"({"deleterId": "42"})", quiz("7", "secondPlayerTurn"), true},
        {R"({"deleterId": null})", quiz("7", "secondPlayerTurn"), true},
        {R"({"aGlobalScore": 0})", quiz("7", "secondPlayerTurn"), true},
        {R"({"aGlobalScore": 0})", quiz("42", "secondPlayerTurn"), true},
        {R"({"aGlobalScore": 0})", quiz("42", "init"), false},
        {R"({"aGlobalScore": 0})", "", false},
        {"{}", "", true},
    };
    // A challenge is dropped if the player deleted it, but not if the opponent did. Without any
    // points it is listed only while its quiz is at secondPlayerTurn, whoever created it; with
    // points it needs no quiz.
    for (const auto &[members, quiz, isShown] : cases)
        EXPECT_EQ(challenge(members, quiz)->isShownToUser("7"), isShown) << qPrintable(members + quiz);
}

TEST_F(PvPStatusTest, aChallengeBeginsWithTheAnswerThatBringsItsQuiz) {
    const auto invited = std::make_shared<Friend>();
    invited->fillWithFbData(json(R"({"id": "f9", "first_name": "Ben", "last_name": "Roe"})"), false);
    PvPStatus begun;
    begun.initWithOpponentData(json(R"({"pvpId": 5, "opponentId": "inv-42", "chatStatus": {"state": "OK"}})"), invited);
    EXPECT_EQ(begun.getOpponentName(), "Ben Roe");
    EXPECT_EQ(begun.getOpponentFacebookId(), "f9");
    EXPECT_TRUE(begun.getOpponentVastoId().isEmpty());
    EXPECT_TRUE(begun.shouldNudgeWithFacebook);
    EXPECT_EQ(begun.chatStatus.value().getState(), ChatStatus::OK);
    // Until a quiz is there, these questions are answered with false and setCompletedState has
    // nothing to change, but the calls must work all the same.
    EXPECT_FALSE(begun.getIsUserTurn() || begun.canNudge(NOW) || begun.hasBeenCreatedRecently(NOW));
    begun.setCompletedState();

    begun.quiz = std::make_shared<Quiz>(json(quiz("7", "init")), "7");
    EXPECT_TRUE(begun.getIsUserTurn());
    begun.setWaitingState();
    EXPECT_FALSE(begun.getIsUserTurn());
    // False gives the point to the opponent, in both the weekly and the global score.
    begun.updatePlayerAndOpponentScores(false);
    EXPECT_EQ(begun.opponentWeeklyScore, 1);
    EXPECT_EQ(begun.opponentGlobalScore, 1);
    EXPECT_EQ(begun.userGlobalScore, 0);
}

TEST_F(PvPStatusTest, aDeclinedInvitationIsRememberedForThatOpponent) {
    // Builds a new object on each call, so a refusal that shows up later must come from storage
    // and not from the object that was told.
    const auto friendOf = [](const QString &id) {
        const auto made = challenge(QString(R"({"aId": "%1", "opponentFuid": "f%1"})").arg(id));
        made->isOpponentFriendWithUser = true;
        return made;
    };
    EXPECT_TRUE(friendOf("42")->nudgeWithFacebook());
    friendOf("42")->rememberDontSendInvite();
    friendOf("43")->rememberDontSendInvite();
    EXPECT_FALSE(friendOf("42")->nudgeWithFacebook());
    EXPECT_FALSE(friendOf("43")->nudgeWithFacebook());
    EXPECT_TRUE(friendOf("44")->nudgeWithFacebook());
    EXPECT_FALSE(challenge()->nudgeWithFacebook()) << "no friend";
    EXPECT_TRUE(PvPStatus().nudgeWithFacebook()) << "an opponent whom only the network knows";

    const QVariant stored = StorageManager::instance().loadObject("PvPs.file");
    // Entries are keyed by the opponent's id, and saving 43 must keep the entry of 42. Merely
    // asking about 44 leaves no entry.
    EXPECT_EQ(stored.toJsonObject(),
              json(R"({"42": {"fbNotifDisabled": true}, "43": {"fbNotifDisabled": true}})").all());
}
