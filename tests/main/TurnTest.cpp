#include "Backend.h"
#include "clips/AnswerButton.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/GameUser.h"
#include "logic/IScreenManager.h"
#include "logic/QuizManager.h"
#include "lumosdk/services/login/LoginService.h"
#include "main/Main.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/text/Text.h"
#include "support/FilmStrip.h"

#include <gtest/gtest.h>
#include <QJsonArray>

namespace {

// A new player before the home list, with the real servers' stand-in.
struct TurnTest : testing::Test {
    TurnTest() {
        server.introduce();
        main.emplace(game.stage);
        game.world.clock.advance(1000);
        LoginService::instance().createUserWithEmail("ann@x.org").onSuccess([] {
            Game::instance().sessionController->getLumoUserAndUserData();
        });
        game.world.clock.advance(1000);
    }
    static bool isOpen() {
        const auto &quiz = Game::instance().quizManager;
        return quiz && quiz->getHasQuizStarted() && !quiz->getHasAnsweredCurrentQuestion();
    }
    // The first of these words that the player sees now.
    bool tapOneOf(const QStringList &words) {
        const QStringList shown = GameStage::textsIn(game.stage.root);
        const auto found = std::ranges::find_if(words, [&](const QString &word) { return shown.contains(word); });
        if (found != words.end())
            game.tap(*game.text(*found));
        return found != words.end();
    }
    AnswerButton *findAnswer(bool isRight) const {
        for (const char *const name : {"answer0", "answer1", "answer2", "answer3"})
            if (auto *const button = dynamic_cast<AnswerButton *>(game.find(QByteArray("slidingQuestions.") + name));
                button && button->isRightAnswer == isRight)
                return button;
        return nullptr;
    }

    backend::Backend server;
    GameStage game;
    std::optional<Main> main;
};

} // namespace

TEST_F(TurnTest, theServerGetsTheAnswersThatWereTapped) {
    Game &hub = Game::instance();
    hub.quizController->selectGenre({{"random", 1}});
    hub.quizController->startNewQuiz(hub.getUser()->getGenres().front()->id);

    FilmStrip strip(game, 16);
    strip.run(180, 4);
    game.tap(*game.text("Tap the right answer!")); // as beginners are told
    const bool choices[]{true, false, true, true, true};
    for (const bool isRight : choices) {
        for (int i = 0; i < 100 && !isOpen(); ++i)
            strip.run(4, 4);
        strip.run(24, 4);
        ASSERT_TRUE(isOpen());
        game.tap(*findAnswer(isRight));
    }
    strip.run(200, 4);
    strip.save("Turn");

    const auto result = server.server.last("/game/quiz/finish/").fields;
    EXPECT_EQ(result["userId"], hub.getUserId());
    const QJsonArray answers = QJsonDocument::fromJson(result["answers"].toUtf8()).array();
    ASSERT_EQ(answers.size(), 5);
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(answers[i]["answerIndex"].toInt() == hub.quizManager->getQuestionAt(i).answerPosition, choices[i]);
}

TEST_F(TurnTest, whoGoesOnTappingPlaysQuizAfterQuiz) {
    server.rivalsPlayAtOnce();
    Game &hub = Game::instance();
    const auto results = [this] { return server.server.count("/game/quiz/finish/"); };
    hub.quizController->selectGenre({{"random", 1}});
    for (int i = 0; i < 300 && results() < 3; ++i) {
        game.tick(12);
        const QString playlist = hub.quizController->getShuffledGenres().front()->name;
        if (hub.screenManager->isPlayScreen())
            hub.quizController->selectGenre({{"opponentId", hub.session.pvpStatusArray->front()->opponentId}});
        else if (hub.screenManager->isQuizScreen() && isOpen() && findAnswer(true)->isShown())
            game.tap(*findAnswer(true));
        else
            tapOneOf({"Tap the right answer!", "Awesome!", "Next Turn", "Next", "Done", "Skip", playlist});
    }
    ASSERT_EQ(results(), 3) << "the first quiz, the rival's, and the next one";
    EXPECT_EQ(server.state.player(hub.getUserId())->quizzes, 3);
    EXPECT_EQ(server.state.challenges.size(), 1);
}

TEST_F(TurnTest, aQuestionWaitsWhileThePlayerIsAway) {
    Game &hub = Game::instance();
    hub.quizController->selectGenre({{"random", 1}});
    hub.quizController->startNewQuiz(hub.getUser()->getGenres().front()->id);
    for (int i = 0; i < 100 && !isOpen(); ++i) {
        game.tick(6);
        tapOneOf({"Tap the right answer!"});
    }
    ASSERT_TRUE(isOpen());
    ApplicationEvents &events = ApplicationEvents::instance();
    for (const int away : {60'000, 100}) { // the second time is over before the game takes note of it
        events.deactivated.dispatch();
        game.world.clock.advance(away);
        events.activated.dispatch();
    }
    game.world.clock.advance(800);
    hub.quizController->onCurrentQuestionAnswered(0);
    EXPECT_EQ(hub.quizManager->getCurrentAnswerTime(), 800);
}
