#include "Backend.h"
#include "clips/AnswerButton.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/GameUser.h"
#include "logic/QuizManager.h"
#include "lumosdk/services/login/LoginService.h"
#include "main/Main.h"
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
    const auto isOpen = [&hub] {
        return hub.quizManager && hub.quizManager->getHasQuizStarted() &&
               !hub.quizManager->getHasAnsweredCurrentQuestion();
    };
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
