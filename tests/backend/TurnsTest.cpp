/*
 * Plays whole games between two players, or a player and a rival, and checks whose turn it is, who
 * is paid, what a week brings and which films are chosen. A turn has two steps: getQuiz fetches
 * the waiting quiz or makes a new one, and sendQuizResult sends the answers to it. Whoever answers
 * second then begins the next quiz, so the order of the calls is part of each test. Some tests
 * write to backend.state directly to reach a situation without playing up to it.
 */
#include "backend/Visitor.h"
#include "logic/records/MasteryManager.h"
#include "logic/records/Quiz.h"
#include "logic/records/quizSize.h"
#include "platform/data/Random.h"

using Turns = BackendTest;

namespace {

QJsonArray answers(const QJsonObject &quiz, int right, int time = 1000) {
    QJsonArray answers;
    for (const QJsonValue &question : quiz["questions"].toArray()) {
        const int answer = question["answerIndex"].toInt();
        // The first questions are answered rightly and the others wrongly. With right = 2 the
        // third answer is already wrong, and an answerIndex of 3 becomes 0, which keeps the wrong
        // one within the four choices.
        answers << QJsonObject{{"answerTime", time}, {"answerIndex", right-- > 0 ? answer : (answer + 1) % 4}};
    }
    return answers;
}

// Answers the quiz that waits for the player, or else makes one of this playlist.
void play(Visitor &player, const QString &opponent, const QString &playlist, int right) {
    QJsonObject turn{{"userId", player.id}, {"opponentId", opponent}, {"playlistId", playlist}};
    // A waiting quiz is returned whatever the playlist says, so callers who answer one pass an
    // empty playlist.
    const QJsonObject quiz = player.game(&ServerCallManager::getQuiz, turn)["quiz"].toObject();
    turn.remove("playlistId");
    turn["answers"] = answers(quiz, right);
    player.game(&ServerCallManager::sendQuizResult, turn);
}

// What the quiz that is under way between them shows.
QStringList filmsOf(backend::Backend &backend, const QString &player, const QString &opponent) {
    QStringList films;
    // Only the film that is the right answer counts here; the wrong choices beside it are left
    // out.
    for (const backend::Question &question : backend.state.challenge(player, opponent)->quiz.questions)
        films << question.films[question.answerIndex];
    return films;
}

// Each week with the games won by the player and by the opponent, and how often each has sent which playlist.
QStringList statistics(Visitor &player, const QString &opponent) {
    QStringList weeks;
    const QJsonObject answer = player.game(&ServerCallManager::getStats, player.id, opponent);
    for (const QJsonValue &week : answer["history"].toArray()) {
        // A week in which the player won once and both sent playlist 2 once reads "1:0, 2 1:1".
        // The keys of a JSON object are sorted, so the text doesn't depend on the order of play.
        QString text = QString("%1:%2").arg(week["userScore"].toInt()).arg(week["opponentScore"].toInt());
        const QJsonObject playlists = week["playlistsPlayed"].toObject();
        for (const QString &id : playlists.keys())
            text +=
                QString(", %1 %2:%3").arg(id).arg(playlists[id]["user"].toInt()).arg(playlists[id]["opponent"].toInt());
        weeks << text;
    }
    return weeks;
}

} // namespace

TEST_F(Turns, twoPlayersPlayQuizAfterQuiz) {
    Visitor ben(backend);
    ben.signUp("ben@x.org");
    const QJsonObject toBen{{"userId", ann->id}, {"opponentId", ben.id}, {"playlistId", "1"}};
    const QJsonObject toAnn{{"userId", ben.id}, {"opponentId", ann->id}, {"playlistId", "2"}};
    // The request is taken by value, so the same toBen and toAnn can serve for fetching and for
    // answering.
    const auto finish = [](Visitor &player, QJsonObject result, const QJsonArray &answers) {
        result.remove("playlistId");
        result["answers"] = answers;
        return player.game(&ServerCallManager::sendQuizResult, result);
    };

    const QJsonObject first = ann->game(&ServerCallManager::getQuiz, toBen)["quiz"].toObject();
    ASSERT_TRUE(Quiz(JsonReader(first), ann->id).isPlayable());
    EXPECT_EQ(first["currentState"], "init");
    EXPECT_EQ(ann->game(&ServerCallManager::getQuiz, toBen)["quiz"], first) << "it waits for her";
    EXPECT_EQ(ben.game(&ServerCallManager::getQuiz, toAnn)["error"], "NotUserTurn");
    finish(*ann, toBen, answers(first, 2));
    EXPECT_EQ(ann->game(&ServerCallManager::getQuiz, toBen)["error"], "NotUserTurn");

    // Both amounts are read before Ben's result ends the first quiz, because that result pays Ann
    // as well: 1 for the game she loses.
    const int bensCash = backend.state.player(ben.id)->cash, annsCash = backend.state.player(ann->id)->cash;
    // Ben asks for playlist 2, but the quiz begun by Ann comes first, with her answers in it.
    const QJsonObject answered = ben.game(&ServerCallManager::getQuiz, toAnn)["quiz"].toObject();
    EXPECT_EQ(answered["currentState"], "secondPlayerTurn");
    EXPECT_EQ(answered["questions"][0]["firstUserAnswer"]["answerTime"], 1000);
    EXPECT_EQ(finish(ben, toAnn, answers(answered, 5))["cash"], bensCash + 3) << "he has won";
    // The quiz was completed by the first sending, so sending the result again must not pay the 3
    // a second time.
    EXPECT_EQ(finish(ben, toAnn, answers(answered, 5))["cash"], bensCash + 3) << "nothing waits for this result";

    // Ben answered last, so it is he who begins the next quiz, now with the playlist he asks for.
    const QJsonObject second = ben.game(&ServerCallManager::getQuiz, toAnn)["quiz"].toObject();
    EXPECT_EQ(second["playlistId"], "2");
    finish(ben, toAnn, answers(second, 0));

    const QJsonObject turn = ann->game(&ServerCallManager::getQuiz, toBen);
    EXPECT_EQ(turn["quiz"]["createdAt"], second["createdAt"]);
    // Ann has not seen how the first quiz ended, so it comes along with the second.
    EXPECT_EQ(turn["previousQuiz"]["createdAt"], first["createdAt"]);
    EXPECT_EQ(turn["previousQuiz"]["currentState"], "completed");
    EXPECT_EQ(finish(*ann, toBen, answers(second, 5))["cash"], annsCash + 1 + 3) << "lost the first, won the second";

    const QJsonValue data = ann->data();
    const QJsonObject challenge = data["pvp"][0].toObject();
    EXPECT_EQ(challenge["aWeeklyScore"], 1);
    EXPECT_EQ(challenge["bWeeklyScore"], 1);
    EXPECT_EQ(challenge["hasWonPreviousQuiz"], true);
    EXPECT_EQ(challenge["quiz"]["currentState"], "completed");
}

TEST_F(Turns, aRivalPlaysByItself) {
    QJsonObject random{{"userId", ann->id}, {"random", 1}, {"playlistId", "1"}};
    const QJsonObject begun = ann->game(&ServerCallManager::getQuiz, random);
    const QString rival = begun["opponentId"].toString();
    EXPECT_EQ(rival, std::ranges::min(backend.catalogue.rivals, {}, &backend::Rival::skill).id) << "to begin with";
    const QJsonObject result{
        {"userId", ann->id}, {"opponentId", rival}, {"answers", answers(begun["quiz"].toObject(), 3)}};
    ann->game(&ServerCallManager::sendQuizResult, result);
    const auto state = [&] { return ann->data()["pvp"][0]["quiz"].toObject(); };
    EXPECT_EQ(state()["createdBy"], ann->id);
    // The rival acts once its own pace has gone by. It then has answered her quiz and also begun
    // and played the next, which leaves the turn to her.
    world.clock.advance(backend.catalogue.rival(rival)->pace * 1000);
    EXPECT_EQ(state()["createdBy"], rival);
    EXPECT_EQ(state()["currentState"], "secondPlayerTurn");
    backend.rivalsPlayAtOnce();
    ann->game(&ServerCallManager::deletePvpStatus, ann->id, rival, false);
    // With no challenge left, the missing values on the way to the quiz turn into an empty object.
    EXPECT_TRUE(state().isEmpty());
}

TEST_F(Turns, strangersWriteOnlyToWhoeverWantsToHearFromThem) {
    const QJsonObject random{{"userId", ann->id}, {"random", 1}, {"playlistId", "1"}};
    const QString rival = ann->game(&ServerCallManager::getQuiz, random)["opponentId"].toString();
    // This refers to the list inside the state, so messages that rivals add later are seen through
    // it.
    auto &messages = backend.state.contact(ann->id, rival).messages;
    messages = {{1, ann->id, "Hi", {}, {}}};
    backend.rivalsPlayAtOnce();
    // The closed round has to come first. Once the rival has written, its message stays the last
    // one, and the check for silence would fail.
    for (const bool isClosed : {true, false}) {
        backend.state.player(ann->id)->settings["chatFiltered"] = isClosed;
        ann->data();
        EXPECT_EQ(messages.back().from, isClosed ? ann->id : rival);
    }
}

TEST_F(Turns, aWeekEndsWithARewardForEachOpponentWhoWasBeaten) {
    Visitor ben(backend);
    ben.signUp("ben@x.org");
    // The challenge is put into the state directly, with Ann as a and Ben as b, instead of being
    // played.
    backend::Challenge &challenge = backend.state.challenges["1"];
    std::tie(challenge.id, challenge.a, challenge.b) = std::tuple("1", ann->id, ben.id);
    challenge.quiz.playlist = "1";
    const qint64 end = backend.state.player(ann->id)->week;
    challenge.week(end).wins[ann->id] = 2;
    const int powerUps = ann->data()["user"]["powerups"].toInt();

    // The end of the week is kept in seconds and the wall clock in milliseconds, so this is one
    // second after the end.
    world.clock.setWallTime((end + 1) * 1000);
    const QJsonValue reset = ann->data();
    EXPECT_EQ(reset["pvpReset"], true);
    // Ann won two games but beat one opponent, so she gets one power-up and not two.
    EXPECT_EQ(reset["user"]["powerups"], powerUps + 1);
    EXPECT_EQ(reset["pvp"][0]["aPreviousWeeklyScore"], 2);
    // The two wins move from the current week to the previous one and still count in the total.
    EXPECT_EQ(reset["pvp"][0]["aWeeklyScore"], 0);
    EXPECT_EQ(reset["pvp"][0]["aGlobalScore"], 2);
    // The reset is reported once; the next request no longer mentions it.
    EXPECT_TRUE(ann->data()["pvpReset"].isUndefined());
}

TEST_F(Turns, statisticsTellOfAllWeeksSinceTheFirstQuiz) {
    constexpr qint64 WEEK = 7 * 86'400'000;
    Visitor ben(backend);
    ben.signUp("ben@x.org");
    play(*ann, ben.id, "1", 2);
    // Sending a playlist counts at once, while the game scores for nobody until the opponent has
    // answered.
    EXPECT_EQ(statistics(*ann, ben.id), QStringList("0:0, 1 1:0"));
    play(ben, ann->id, "", 5);
    world.clock.setWallTime(world.clock.wallTime() + 3 * WEEK);
    play(ben, ann->id, "2", 1);
    play(*ann, ben.id, "", 4);
    play(*ann, ben.id, "2", 5);
    // Ben won the first week with 5 against 2. Two weeks without a game follow, and they are
    // listed too. In the last week Ann won with 4 against 1 and then sent playlist 2 herself,
    // which is not answered yet and so adds no win.
    EXPECT_EQ(statistics(*ann, ben.id), QStringList({"0:1, 1 1:0", "0:0", "0:0", "1:0, 2 1:1"}));
    EXPECT_EQ(statistics(ben, ann->id), QStringList({"1:0, 1 0:1", "0:0", "0:0", "0:1, 2 1:1"}));

    // Nobody has a past that was not played.
    const QString rival = backend.catalogue.rivals.front().id;
    EXPECT_EQ(statistics(*ann, rival), QStringList());
    play(*ann, rival, "1", 5);
    EXPECT_EQ(statistics(*ann, rival), QStringList("0:0, 1 1:0"));
}

TEST_F(Turns, noFilmComesTwiceInTenQuizzes) {
    constexpr int QUIZZES = 10;
    // A fixed seed makes the choice of films the same in each run.
    Random::seed(1);
    Visitor ben(backend);
    ben.signUp("ben@x.org");
    const QStringList playlists = backend.state.player(ann->id)->playlists;
    std::set<QString> films;
    for (int quiz = 0; quiz < QUIZZES; ++quiz) {
        // The roles change with each quiz, because the one who answered last begins the next.
        Visitor &creator = quiz % 2 ? ben : *ann, &other = quiz % 2 ? *ann : ben;
        play(creator, other.id, playlists[quiz % playlists.size()], 2);
        // The films are read before the other player answers, while this quiz is still the one
        // under way.
        for (const QString &film : filmsOf(backend, ann->id, ben.id))
            films.insert(film);
        play(other, creator.id, "", 2);
    }
    // The set drops repeated films, so it reaches this size only if none came twice.
    EXPECT_EQ(films.size(), QUIZZES * QUESTIONS_OF_QUIZ);
}

TEST_F(Turns, aStarBringsFilmsThatWereNotThereBefore) {
    const backend::Playlist &playlist = backend.catalogue.playlists.front();
    const auto filmsAt = [&](int level) {
        QStringList ids;
        for (const backend::Film *film : playlist.filmsAt(level))
            ids << film->id;
        return ids;
    };
    const auto playWith = [&](size_t rival) {
        // Each call should go to a rival not played before, so that a new quiz is made instead of
        // a waiting one being returned.
        play(*ann, backend.catalogue.rivals[rival].id, playlist.id, 0);
        return filmsOf(backend, ann->id, backend.catalogue.rivals[rival].id);
    };
    for (const QStringList open = filmsAt(0); const QString &film : playWith(0))
        EXPECT_TRUE(open.contains(film)) << qPrintable(film);

    backend::Player &player = *backend.state.player(ann->id);
    // Ann is made to have seen each film of level 0, and the mastery set next lifts her to level
    // 1.
    player.films = filmsAt(0);
    player.mastery[playlist.id] = MasteryManager::LEVEL_THRESHOLD[0];
    // The films of level 1 begin with those of level 0, so what follows them is what the star
    // opened. This is worked out before playWith, while player.films still has the length set
    // above.
    const QStringList opened = filmsAt(1).mid(player.films.size()), next = playWith(1);
    ASSERT_GE(opened.size(), 2);
    // The new films take as many places as they can: if two were opened, both must be in the quiz.
    EXPECT_EQ(std::ranges::count_if(opened, [&](const QString &film) { return next.contains(film); }),
              std::min(opened.size(), qsizetype(QUESTIONS_OF_QUIZ)));
}

TEST_F(Turns, rivalsBeginGamesWithWhoeverKnowsTheGame) {
    constexpr int DAY = 86'400'000;
    const auto begun = [&] {
        const QJsonArray challenges = ann->data()["pvp"].toArray();
        return std::ranges::count_if(challenges, [&](const QJsonValue &challenge) {
            return challenge["bId"] == ann->id && challenge["quiz"]["currentState"] == "secondPlayerTurn";
        });
    };
    // Even a full day brings no game from a rival as long as Ann has not played.
    world.clock.setWallTime(world.clock.wallTime() + DAY);
    EXPECT_EQ(begun(), 0) << "she has yet to find out";
    for (size_t rival : {0, 1})
        play(*ann, backend.catalogue.rivals[rival].id, "1", 3);
    // After her two games one rival has begun a game with her, a day later two have, and another
    // day adds no third while those two wait.
    for (const int expected : {1, 2, 2}) {
        EXPECT_EQ(begun(), expected);
        world.clock.setWallTime(world.clock.wallTime() + DAY);
    }
}
