/*
 * Plays quizzes through the running game, partly by an automatic player, and checks the results at
 * the server and the state in the quiz manager. Every test begins signed up, since the fixture
 * does that on construction. Restarts replace the game but keep folder and server; time away is
 * played by the application's events with waiting in between.
 */
#include "Backend.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/GameUser.h"
#include "logic/IScreenManager.h"
#include "logic/quiz/QuizManager.h"
#include "main/AutoPlayer.h"
#include "main/Play.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/media/VideoBridge.h"
#include "support/FilmStrip.h"

#include <gtest/gtest.h>
#include <QJsonArray>
#include <QJsonDocument>
#include <QTemporaryDir>

namespace {

// A new player before the home list, with the real servers' stand-in.
struct TurnTest : testing::Test {
    TurnTest() { game->signUp("ann@x.org"); }
    // One request per finished quiz, so this also tells how many results have arrived.
    int results() const { return server.server.count("/game/quiz/finish/"); }
    QTemporaryDir folder;
    backend::Backend server;
    // Made after folder and server and before ann, who is given the game inside the optional. A
    // later emplace() builds the next game in the same place, so ann can go on playing it.
    std::optional<Play> game{std::in_place, server, folder.path()};
    AutoPlayer ann{*game};
};

} // namespace

TEST_F(TurnTest, theServerGetsTheAnswersThatWereTapped) {
    Game &hub = Game::instance();
    hub.quizController->selectGenre({{"random", 1}});
    hub.quizController->startNewQuiz(hub.getUser()->getGenres().front()->id);

    FilmStrip strip(*game, 16);
    strip.run(180, 4);
    game->tap(*game->text("Tap the right answer!")); // as beginners are told
    const bool choices[]{true, false, true, true, true};
    for (const bool isRight : choices) {
        // Waits a limited number of steps; if no question opens, the assertion below ends the test
        // instead of a loop without end.
        for (int i = 0; i < 100 && !AutoPlayer::isQuestionOpen(); ++i)
            strip.run(4, 4);
        strip.run(24, 4);
        ASSERT_TRUE(AutoPlayer::isQuestionOpen());
        ann.answer(isRight);
    }
    strip.run(200, 4);
    strip.save("Turn");

    const auto result = server.server.last("/game/quiz/finish/").fields;
    EXPECT_EQ(result["userId"], hub.getUserId());
    const QJsonArray answers = QJsonDocument::fromJson(result["answers"].toUtf8()).array();
    ASSERT_EQ(answers.size(), 5);
    // The answer sent must be the right one exactly where the right one was tapped: for the second
    // question, tapped wrong, the two positions have to differ.
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(answers[i]["answerIndex"].toInt() == hub.quizManager->getQuestionAt(i).answerPosition, choices[i]);
}

TEST_F(TurnTest, whoGoesOnTappingPlaysQuizAfterQuiz) {
    server.rivalsPlayAtOnce();
    Game::instance().quizController->selectGenre({{"random", 1}});
    ann.playUntil([this] { return results() == 3; });
    EXPECT_EQ(server.state.player(Game::instance().getUserId())->quizzes, 3) << "the first, the rival's, the next one";
    // Three quizzes but one challenge: the rival's quiz and the next one belong to the match that
    // the first began.
    EXPECT_EQ(server.state.challenges.size(), 1);
}

TEST_F(TurnTest, aQuizGoesOnWhereTheGameHasEnded) {
    Game::instance().quizController->selectGenre({{"random", 1}});
    // Gives -1 while no quiz has started, so it cannot be mistaken for the first question, 0. It
    // asks for the game's objects afresh, which keeps it usable after a restart.
    const auto position = [] {
        const auto &quiz = Game::instance().quizManager;
        return quiz && quiz->getHasQuizStarted() ? quiz->getCurrentQuestionPosition() : -1;
    };
    ann.playUntil([&] { return position() == 2; });
    game.emplace(server, folder.path());
    ann.playUntil([&] { return position() >= 0; });
    EXPECT_EQ(position(), 2);
    game->savePicture("ResumedQuiz");
    // The second restart comes at the worst moment: the last question is answered, but the result
    // has not been counted yet. The next game has to deliver it.
    ann.playUntil([&] { return position() == 4 && Game::instance().quizManager->getHasAnsweredCurrentQuestion(); });
    game.emplace(server, folder.path());
    ann.playUntil([&] { return results() == 1; });
    ann.playUntil([&] { return !Game::instance().screenManager->isQuizScreen(); });
    EXPECT_EQ(server.state.challenges.begin()->second.quiz.first.size(), 5);
}

TEST_F(TurnTest, noQuestionBeginsBehindAnotherWindow) {
    Game &hub = Game::instance();
    hub.quizController->selectGenre({{"random", 1}});
    hub.quizController->startNewQuiz(hub.getUser()->getGenres().front()->id);
    ApplicationEvents &events = ApplicationEvents::instance();
    bool hasFilmEnded = false;
    // The slot writes to a local variable, so it is removed before the test ends.
    const SlotPtr end = VideoBridge::instance().finished.add([&] { hasFilmEnded = true; });
    const auto lookElsewhere = [&] {
        events.deactivated.dispatch();
        game->wait(60'000);
        EXPECT_FALSE(AutoPlayer::isQuestionOpen());
        EXPECT_FALSE(hasFilmEnded) << "unseen";
        events.activated.dispatch();
    };
    // Leaves during the countdown, before the first question. The loop then leaves after an
    // answer.
    game->wait(7000); // the numbers count down
    lookElsewhere();
    for (int question = 0; question < 2; ++question) {
        ann.playUntil(AutoPlayer::isQuestionOpen);
        EXPECT_EQ(hub.quizManager->getCurrentQuestionPosition(), question);
        ASSERT_TRUE(ann.answer(true));
        // 0 after the first answer, 500 after the second, so both leaving at once and leaving a
        // little later are tried.
        game->wait(question * 500); // or at once
        lookElsewhere();
    }
    end->remove();
}

TEST_F(TurnTest, aQuestionWaitsWhileThePlayerIsAway) {
    Game &hub = Game::instance();
    hub.quizController->selectGenre({{"random", 1}});
    hub.quizController->startNewQuiz(hub.getUser()->getGenres().front()->id);
    ann.playUntil(AutoPlayer::isQuestionOpen);
    bool hasFilmEnded = false;
    const SlotPtr end = VideoBridge::instance().finished.add([&] { hasFilmEnded = true; });
    ApplicationEvents &events = ApplicationEvents::instance();
    for (const int away : {60'000, 100}) { // the second time is over before the game takes note of it
        events.deactivated.dispatch();
        game->wait(away);
        events.activated.dispatch();
    }
    game->wait(800);
    EXPECT_FALSE(hasFilmEnded);
    end->remove();
    hub.quizController->onCurrentQuestionAnswered(0);
    // About 800 have passed in view since the return. Had the long absence counted, the time would
    // be above 60'000.
    EXPECT_LE(hub.quizManager->getCurrentAnswerTime(), 1100);
}
