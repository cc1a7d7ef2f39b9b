#include "logic/controller/HomeRefresh.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/PowerUp.h"
#include "logic/values/PlayerNumbers.h"
#include "main/PlayedGame.h"
#include "platform/device/AddressGate.h"

#include <gtest/gtest.h>

namespace {

struct ResultTest : testing::Test {
    void begin(const QJsonObject &opponent, const QString &playlist = {}) {
        hub.quizController->selectGenre(opponent);
        if (!playlist.isEmpty())
            hub.quizController->startNewQuiz(playlist);
        game.wait(1000);
    }
    // Answers the quiz that has come, without its films.
    void answer(bool isRight) {
        QuizManager &quiz = *hub.quizManager;
        for (; !quiz.hasReachedEndQuiz(); quiz.goToNextQuestion()) {
            const int right = quiz.getCurrentQuestion()->answerPosition;
            quiz.onQuestionAnswered(isRight ? right : (right + 1) % 4);
        }
        quiz.updateState();
        hub.quizController->showResultScreen();
        game.wait(7000);
    }

    backend::Backend server;
    PlayedGame game{server};
    Game &hub = Game::instance();
};

} // namespace

TEST_F(ResultTest, whatNeverGetsThroughIsTriedOnceWithEachRefresh) {
    const char *const result = "/game/quiz/finish/", *const order = "/game/user/powerup/add";
    for (const char *path : {result, order})
        for (int i = 0; i < 100; ++i)
            server.next(path, HttpServer::Answer("down", 503).late(3000));
    begin({{"random", 1}}, hub.getUser()->getGenres().front()->id);
    answer(true);
    hub.goBackToMenu();
    game.wait(10'000);
    hub.getUser()->setCash(100);
    EXPECT_TRUE(hub.shopController->makePowerUpPurchase(
        PowerUp(QJsonObject{{"productId", "popcorn10"}, {"amount", 10}, {"price", 30}})));
    game.wait(60'000);
    const auto counts = [&] {
        return std::vector{server.server.count("/game/user/data/"), server.server.count(result),
                           server.server.count(order)};
    };
    const auto before = counts();
    for (int i = 0; i < 3; ++i) {
        hub.homeRefresh->getUserData(HomeRefresh::RETURN);
        game.wait(60'000);
    }
    const auto after = counts();
    for (size_t i = 0; i < before.size(); ++i)
        EXPECT_EQ(after[i] - before[i], 3) << i;
}

TEST_F(ResultTest, coinsThatTheServerHasYetToHearOfCanBeSpent) {
    server.rivalsPlayAtOnce();
    begin({{"random", 1}}, hub.getUser()->getGenres().front()->id);
    const QString rival = hub.quizManager->getOpponentId();
    answer(true);
    hub.goBackToMenu();
    game.wait(1000);
    begin({{"opponentId", rival}});
    hub.quizManager->removePreviousQuiz();
    server.next("/game/quiz/finish/", HttpServer::Answer("down", 503));
    answer(true);
    backend::Player &known = *server.state.player(hub.getUserId());
    known.cash = 29;
    hub.getUser()->setCash(29);
    const int powerUps = hub.getUser()->powerups();
    const PowerUp pack(QJsonObject{{"productId", "popcorn10"}, {"amount", 10}, {"price", 30}});
    EXPECT_TRUE(hub.shopController->makePowerUpPurchase(pack));
    game.wait(10'000);
    EXPECT_EQ(hub.getUser()->powerups(), powerUps + 10);
    EXPECT_EQ(known.powerups, powerUps + 10);
    EXPECT_EQ(hub.getUser()->cash(), known.cash);
}

TEST_F(ResultTest, resultsLeadThroughAChallenge) {
    begin({{"random", 1}}, hub.getUser()->getGenres().front()->id);
    const QString rival = hub.quizManager->getOpponentId(), name = hub.quizManager->getOpponentName();
    answer(true);
    game.wait(5000); // for the high score
    game.choose("sharingMC.tap");
    game.savePicture("ResultWaiting");
    EXPECT_EQ(server.server.count("/game/quiz/finish/"), 1);

    const QString film = hub.quizManager->getQuestionAt(0).getAnswerMovie()->id;
    game.choose("userHeart");
    EXPECT_EQ(server.server.last("/game/user/likes/like/").fields["movies"], "[\"" + film + "\"]");
    game.choose("userHeart");
    EXPECT_EQ(server.server.count("/game/user/likes/unlike/"), 1);
    QUrl trailer;
    AddressGate::instance().opener = [&](const QUrl &address) { trailer = address; };
    game.chooseText(hub.quizManager->getQuestionAt(0).getAnswerMovie()->title);
    game.choose("youTube");
    EXPECT_EQ(trailer, server.server.url("/watch?v=" + film));
    game.savePicture("ResultAfterTrailer");
    game.chooseText("Done");
    EXPECT_TRUE(hub.screenManager->isPlayScreen());

    server.rivalsPlayAtOnce();
    hub.homeRefresh->getUserData(HomeRefresh::RETURN);
    game.wait(1000);
    begin({{"opponentId", rival}});
    ASSERT_TRUE(hub.quizManager->hasPreviousQuiz());
    game.wait(1000); // until the curtain has closed over the next quiz
    const int cash = CashAmountUIManager::get();
    game.savePicture("ResultLastGame");
    game.choose("container.nextButton");
    game.wait(12'000);
    game.chooseText("Next");
    game.wait(2700);
    EXPECT_TRUE(game.text(UIUtils::formatAmount(cash)));
    game.wait(5000);
    game.savePicture("ResultPrevious");
    game.chooseText("Next Turn");
    ASSERT_FALSE(hub.quizManager->hasPreviousQuiz()) << "now for the quiz of the rival";

    answer(false);
    game.savePicture("ResultCurrent");
    game.chooseText("Next");
    game.wait(12'000);
    game.chooseText("Next Turn");
    EXPECT_TRUE(hub.quizManager->getPvpStatus()->quiz->isQuizCompleted());
    EXPECT_EQ(server.server.count("/game/quiz/finish/"), 2);
}
