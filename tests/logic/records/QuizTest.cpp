/*
 * Builds quizzes from JSON and checks what they derive from it for a given user id. The second
 * constructor argument, "7" throughout, is that user, and comparing it with createdBy decides
 * which recorded answers and which turn belong to whom. Other tests cover when a quiz is complete
 * enough to play, how answers kept from an interrupted quiz are matched to it again, and how
 * loosely typed members and storage addresses are read.
 */
#include "logic/records/Quiz.h"
#include "logic/publicAddress.h"
#include "logic/Settings.h"
#include "platform/World.h"
#include "support/json.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QJsonArray>

namespace {

struct QuizTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    LogLines logged;

    static inline const QString MOVIE = R"({"id": "m1", "title": "A"})";
    // The one arg call fills all four %1 with the same movie, so answerIndex 3 points at the last
    // choice. MOVIE has to stay above, because this initializer reads it.
    static inline const QString QUESTION =
        QString(R"({"type": "Title", "answerIndex": 3, "data": [%1, %1, %1, %1]})").arg(MOVIE);

    static Quiz quiz(const QString &createdBy, const QString &state) {
        return {QJsonObject{{"createdBy", createdBy}, {"currentState", state}}, "7"};
    }
};

} // namespace

TEST_F(QuizTest, itsStateAndCreatorSayWhoseTurnItIs) {
    // The same state reads differently for each side: in "init" only the creator has the turn, and
    // "secondPlayerTurn" hands it to the other player. An empty state gives nobody the turn and
    // counts as not played.
    const struct {
        const char *createdBy, *state;
        bool isUserTurn, hasOpponentPlayed;
    } cases[]{
        {"7", "init", true, false},
        {"7", "secondPlayerTurn", false, false},
        {"7", "completed", false, false},
        {"42", "init", false, false},
        {"42", "secondPlayerTurn", true, true},
        {"42", "completed", true, true},
        {"7", "", false, false},
        {"42", "", false, false},
    };
    for (const auto &[createdBy, state, isUserTurn, hasOpponentPlayed] : cases) {
        EXPECT_EQ(quiz(createdBy, state).getIsUserTurn(), isUserTurn) << createdBy << ' ' << state;
        EXPECT_EQ(quiz(createdBy, state).hasOpponentPlayed(), hasOpponentPlayed) << createdBy << ' ' << state;
    }
}

TEST_F(QuizTest, recordedAnswersGoToWhoGaveThem) {
    // firstUserAnswer belongs to the creator, secondUserAnswer to the other player. The second
    // time is a string on purpose, as both forms must be read.
    const QString first = R"("firstUserAnswer": {"answerTime": 1800, "answerIndex": 2})",
                  second = R"("secondUserAnswer": {"answerTime": "900", "answerIndex": 1})";
    const struct {
        QString createdBy, answers;
        int userTime, userPosition, opponentTime, opponentPosition;
    } cases[]{
        {"42", first, 0, 0, 1800, 2},
        {"42", first + ',' + second, 900, 1, 1800, 2},
        {"7", first + ',' + second, 1800, 2, 900, 1},
        {"7", R"("firstUserAnswer": null)", 0, 0, 0, 0},
    };
    for (const auto &each : cases) {
        // createdBy goes in without quotes, so the JSON holds a number that still has to match the
        // string "7". An absent or null answer leaves time and position at 0.
        const Quiz quiz(json(QString(R"({"createdBy": %1, "questions": [{%2}]})").arg(each.createdBy, each.answers)),
                        "7");
        const Question &question = quiz.questions.at(0);
        EXPECT_EQ(question.userAnswerTime, each.userTime);
        EXPECT_EQ(question.userAnswerPosition, each.userPosition);
        EXPECT_EQ(question.opponentAnswerTime, each.opponentTime);
        EXPECT_EQ(question.opponentAnswerPosition, each.opponentPosition);
    }
}

TEST_F(QuizTest, onlyAWholeQuizIsPlayed) {
    const auto isPlayable = [](const QString &questions) {
        return Quiz(json(R"({"questions": )" + questions + '}'), "7").isPlayable();
    };
    // The array stays open after four questions and a comma, so each check adds the fifth and
    // closes it. Five valid questions are playable; six, or a null as the fifth, are not.
    const QString four = '[' + QStringList(4, QUESTION).join(',') + ',';
    EXPECT_TRUE(isPlayable(four + QUESTION + ']'));
    EXPECT_FALSE(isPlayable(four + QUESTION + ',' + QUESTION + ']'));
    EXPECT_FALSE(isPlayable(four + "null]"));
    // Four choices allow answer positions 0 to 3, so 4 and -1 are both refused.
    EXPECT_FALSE(isPlayable(four + QString(QUESTION).replace("3,", "4,") + ']'));
    EXPECT_FALSE(isPlayable(four + QString(QUESTION).replace("3,", "-1,") + ']'));
    // Moves the answer to position 0 before cutting the last movie, so that the index stays valid
    // and only the three remaining choices can be the reason for the refusal.
    EXPECT_FALSE(isPlayable(four + QString(QUESTION).replace("3,", "0,").replace(", " + MOVIE + ']', "]") + ']'));
    EXPECT_FALSE(isPlayable("[]"));
    EXPECT_FALSE(isPlayable("{}"));
    EXPECT_FALSE(Quiz({}, "7").isPlayable());
}

TEST_F(QuizTest, keptAnswersAreResumedInTheirOwnQuizOnly) {
    // The text is left open so that each quiz can add its own createdAt; the two used here differ
    // by one second.
    const QString questions = R"({"questions": [{}, {}], "createdAt": )";
    Quiz quiz(json(questions + "1700000900}"), "7");
    quiz.questions[0].setUserAnswer(3, 1500);
    quiz.questions[1].removedAnswers = {0, 1};
    const QJsonArray saved{quiz.toSavedAnswer(quiz.questions[0]), quiz.toSavedAnswer(quiz.questions[1])};
    EXPECT_EQ(quiz.findSavedAnswers(saved), saved);
    EXPECT_EQ(saved[0][u"answerIndex"], 3);
    EXPECT_EQ(saved[0][u"answerTime"], 1500);
    EXPECT_EQ(saved[1][u"usedPowerUp"], true);

    EXPECT_EQ(Quiz(json(questions + "1700000901}"), "7").findSavedAnswers(saved), QJsonArray());
    // A result from toUserResult doesn't say which quiz it is from and is accepted as it is, but
    // no more are returned than the quiz has questions: two out of three.
    const QJsonValue unnamed = quiz.questions[0].toUserResult();
    EXPECT_EQ(quiz.findSavedAnswers({unnamed, unnamed, unnamed}), QJsonArray({unnamed, unnamed}));
}

TEST_F(QuizTest, looseMembersAreRead) {
    Settings::instance().set("STORAGE_BROWSER_HOST", "browser.host");
    Settings::instance().set("STORAGE_HOST", "public.host");
    // Ids and numbers come in the wrong JSON type here, and createdAt is too large for a 32-bit
    // int.
    const Quiz quiz(json(R"({"createdBy": 7, "createdAt": "4000000000", "lastNotification": null, "playlistId": 12,
        "playlistPicUrl": "http://browser.host/a/browser.host/b.png", "userLevel": "4", "genreLocales": ["en-US"],
        "interstitial": {"ref": "r", "advertiser": "Ads", "image": "picture"}})"),
                    "7");
    EXPECT_TRUE(quiz.isCreatedByUser());
    EXPECT_EQ(quiz.createdAt, 4'000'000'000);
    EXPECT_FALSE(quiz.lastNotification.has_value());
    // Only the host is exchanged; the same text further along the path stays.
    EXPECT_EQ(quiz.genrePicUrl, "http://public.host/a/browser.host/b.png");
    EXPECT_EQ(quiz.userXp, 4);
    EXPECT_EQ(quiz.interstitial.value().genreId, "12");
    EXPECT_EQ(quiz.interstitial.value().advertiser, "Ads");
    EXPECT_EQ(quiz.interstitial.value().image, "") << "an advertiser shows nothing after the quiz";

    Settings::instance().set("STORAGE_ASSETS_HOST", "assets.host");
    // The tr-assets folder goes away together with the host, as the assets host stands for both.
    EXPECT_EQ(publicAddress("https://browser.host/tr-assets/a.png"), "https://assets.host/a.png");
    EXPECT_EQ(publicAddress("https://public.host/others/a.png"), "https://public.host/others/a.png");

    const Quiz empty({}, "7");
    EXPECT_FALSE(empty.interstitial.has_value());
    EXPECT_TRUE(empty.genrePicUrl.isEmpty());
}
