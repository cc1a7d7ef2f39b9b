#include "Backend.h"
#include "clips/AnswerButton.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/GameUser.h"
#include "logic/IScreenManager.h"
#include "logic/QuizManager.h"
#include "lumosdk/services/login/LoginService.h"
#include "main/Play.h"
#include "platform/device/ApplicationEvents.h"
#include "support/FilmStrip.h"

#include <gtest/gtest.h>
#include <QJsonArray>
#include <QTemporaryDir>

namespace {

// A new player before the home list, with the real servers' stand-in.
struct TurnTest : testing::Test {
    TurnTest() {
        LoginService::instance().createUserWithEmail("ann@x.org").onSuccess([] {
            Game::instance().sessionController->getLumoUserAndUserData();
        });
        game->wait(1000);
    }
    // Taps what leads on, in the only challenge there is.
    void playUntil(const std::function<bool()> &isDone) {
        for (int i = 0; i < 300 && !isDone(); ++i) {
            game->tick(12);
            const Game &hub = Game::instance();
            QStringList ways{"Tap the right answer!", "Awesome!", "Next Turn", "Next", "Done", "Skip"};
            if (const auto &playlists = hub.quizController->getShuffledGenres(); !playlists.empty())
                ways << playlists.front()->name;
            if (hub.screenManager->isPlayScreen())
                hub.quizController->selectGenre({{"opponentId", hub.session.pvpStatusArray->front()->opponentId}});
            else if (hub.screenManager->isQuizScreen() && isOpen() && findAnswer(true)->isShown())
                game->tap(*findAnswer(true));
            else
                tapOneOf(ways);
        }
        ASSERT_TRUE(isDone()) << GameStage::textsIn(game->stage.root).join('|').toStdString();
    }
    int results() const { return server.server.count("/game/quiz/finish/"); }
    static bool isOpen() {
        const auto &quiz = Game::instance().quizManager;
        return quiz && quiz->getHasQuizStarted() && !quiz->getHasAnsweredCurrentQuestion();
    }
    // The first of these words that the player sees now.
    bool tapOneOf(const QStringList &words) {
        const QStringList shown = GameStage::textsIn(game->stage.root);
        const auto found = std::ranges::find_if(words, [&](const QString &word) { return shown.contains(word); });
        if (found != words.end())
            game->tap(*game->text(*found));
        return found != words.end();
    }
    AnswerButton *findAnswer(bool isRight) const {
        for (const char *const name : {"answer0", "answer1", "answer2", "answer3"})
            if (auto *const button = dynamic_cast<AnswerButton *>(game->find(QByteArray("slidingQuestions.") + name));
                button && button->isRightAnswer == isRight)
                return button;
        return nullptr;
    }

    QTemporaryDir folder;
    backend::Backend server;
    std::optional<Play> game{std::in_place, server, folder.path()};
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
        for (int i = 0; i < 100 && !isOpen(); ++i)
            strip.run(4, 4);
        strip.run(24, 4);
        ASSERT_TRUE(isOpen());
        game->tap(*findAnswer(isRight));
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
    Game::instance().quizController->selectGenre({{"random", 1}});
    playUntil([this] { return results() == 3; });
    EXPECT_EQ(server.state.player(Game::instance().getUserId())->quizzes, 3) << "the first, the rival's, the next one";
    EXPECT_EQ(server.state.challenges.size(), 1);
}

TEST_F(TurnTest, aQuizGoesOnWhereTheGameHasEnded) {
    Game::instance().quizController->selectGenre({{"random", 1}});
    const auto position = [] {
        const auto &quiz = Game::instance().quizManager;
        return quiz && quiz->getHasQuizStarted() ? quiz->getCurrentQuestionPosition() : -1;
    };
    playUntil([&] { return position() == 2; });
    game.emplace(server, folder.path());
    playUntil([&] { return position() >= 0; });
    EXPECT_EQ(position(), 2);
    game->savePicture("ResumedQuiz");
    playUntil([&] { return position() == 4 && Game::instance().quizManager->getHasAnsweredCurrentQuestion(); });
    game.emplace(server, folder.path());
    playUntil([&] { return results() == 1; });
    playUntil([&] { return !Game::instance().screenManager->isQuizScreen(); });
    EXPECT_EQ(server.state.challenges.begin()->second.quiz.first.size(), 5);
}

TEST_F(TurnTest, aQuestionWaitsWhileThePlayerIsAway) {
    Game &hub = Game::instance();
    hub.quizController->selectGenre({{"random", 1}});
    hub.quizController->startNewQuiz(hub.getUser()->getGenres().front()->id);
    playUntil(isOpen);
    ApplicationEvents &events = ApplicationEvents::instance();
    for (const int away : {60'000, 100}) { // the second time is over before the game takes note of it
        events.deactivated.dispatch();
        game->wait(away);
        events.activated.dispatch();
    }
    game->wait(800);
    hub.quizController->onCurrentQuestionAnswered(0);
    EXPECT_EQ(hub.quizManager->getCurrentAnswerTime(), 800);
}
