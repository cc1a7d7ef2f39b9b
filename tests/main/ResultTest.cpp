/*
 * Plays quizzes against a server that is down, refuses or answers late, and checks that results,
 * coins and orders for power-ups still come out alike on both sides. What the game believes is
 * read from hub.getUser(), what the server believes from known(). Most tests start with a win
 * whose result is held back, then buy something that can be paid only with its coins; so the
 * result must reach the server before the order, whatever happens in between. The last test
 * follows the result screens through a whole challenge.
 */
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShopController.h"
#include "logic/controller/SignInController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/PowerUp.h"
#include "logic/records/PvPStatus.h"
#include "logic/values/PlayerNumbers.h"
#include "main/PlayedGame.h"
#include "platform/device/AddressGate.h"

#include <gtest/gtest.h>

namespace {

struct ResultTest : testing::Test {
    static constexpr auto RESULT = "/game/quiz/finish/", ORDER = "/game/user/powerup/add", DATA = "/game/user/data/";
    const HttpServer::Answer DOWN{"down", 503};

    // The opponent is either {"random", 1} or {"opponentId", id}. A playlist is given just for a
    // new game against a stranger; a rival's challenge goes on without one.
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
            // There are four answers, and the one after the right one is surely wrong; after
            // position 3 it is position 0.
            quiz.onQuestionAnswered(isRight ? right : (right + 1) % 4);
        }
        quiz.updateState();
        hub.quizController->showResultScreen();
        game.wait(7000);
    }
    void beginWithStranger() { begin({{"random", 1}}, hub.getUser()->getGenres().front()->id); }
    // A win whose result has not got through. With its three coins there are 32, and the server knows of 29.
    QString winWithoutConnection() {
        server.rivalsPlayAtOnce();
        beginWithStranger();
        const QString rival = hub.quizManager->getOpponentId();
        answer(true);
        hub.goBackToMenu();
        game.wait(1000);
        begin({{"opponentId", rival}});
        // The rival's last game would be shown first; without it, the quiz to be answered is the
        // current one.
        hub.quizManager->removePreviousQuiz();
        server.next(RESULT, DOWN);
        answer(true);
        // Both sides stand at 29, one short of the price in buy(). The purchase works only if the
        // game counts the three coins of the result it still holds: 29 + 3 - 30 leaves 2.
        known().cash = 29;
        hub.getUser()->setCash(29);
        return rival;
    }
    bool buy() { // for 30 coins
        return hub.shopController->makePowerUpPurchase(
            PowerUp(QJsonObject{{"productId", "popcorn10"}, {"amount", 10}, {"price", 30}}));
    }
    // Whatever happens next.
    void expectToBuy(const Callback &next) {
        // Taken from the server before the order. Exactly ten more at the end means that the order
        // was neither lost nor carried out twice.
        const int powerUps = known().powerups;
        ASSERT_TRUE(buy());
        next();
        game.wait(15'000);
        EXPECT_EQ(known().powerups, powerUps + 10);
        EXPECT_EQ(hub.getUser()->powerups(), known().powerups);
        EXPECT_EQ(hub.getUser()->cash(), known().cash);
    }
    // The server has already made the answer when this delays it. The request thus takes effect at
    // once, and what arrives later may be out of date by then.
    static std::function<HttpServer::Answer(QJsonObject)> late(double time) {
        return [time](const QJsonObject &answer) { return HttpServer::Answer(answer).late(time); };
    }
    // The player leaves the page that waits for the answer.
    void changeNameAndLeave() {
        hub.settingsController->showSettingsScreen();
        game.wait(1000);
        server.next("/game/user/update/", late(15'000));
        hub.settingsController->updateUser({{"login", "annabel"}}, true);
        game.wait(500);
        Play::press(Qt::Key_Back);
        game.wait(1000);
        ASSERT_TRUE(hub.screenManager->isPlayScreen());
    }
    // A reference into the server's state, so a test can also change what the server believes.
    backend::Player &known() { return *server.state.player(hub.getUserId()); }

    backend::Backend server;
    PlayedGame game{server};
    Game &hub = Game::instance();
};

} // namespace

TEST_F(ResultTest, whatNeverGetsThroughIsTriedOnceWithEachRefresh) {
    // A hundred refusals for each path are more than the test uses up, so neither the result nor
    // the order gets through.
    for (const char *path : {RESULT, ORDER})
        for (int i = 0; i < 100; ++i)
            server.next(path, HttpServer::Answer("down", 503).late(3000));
    beginWithStranger();
    answer(true);
    hub.goBackToMenu();
    game.wait(10'000);
    // Enough for the 30 of the order, which is to fail at the server and not for want of coins.
    hub.getUser()->setCash(100);
    EXPECT_TRUE(buy());
    game.wait(60'000);
    const auto counts = [&] {
        return std::vector{server.server.count(DATA), server.server.count(RESULT), server.server.count(ORDER)};
    };
    // Counted after a minute, when the attempts that the game makes by itself have ended. From
    // here on just the three refreshes may add requests.
    const auto before = counts();
    for (int i = 0; i < 3; ++i) {
        hub.homeRefresh->getUserData(HomeRefresh::RETURN);
        game.wait(60'000);
    }
    const auto after = counts();
    // Three refreshes give three requests for the data, three for the result and three for the
    // order.
    for (size_t i = 0; i < before.size(); ++i)
        EXPECT_EQ(after[i] - before[i], 3) << i;
}

TEST_F(ResultTest, coinsThatTheServerHasYetToHearOfCanBeSpent) {
    winWithoutConnection();
    expectToBuy([this] { game.wait(10'000); });
}

TEST_F(ResultTest, anOrderThatGoesOutAgainWaitsForTheResultThatPaysForIt) {
    winWithoutConnection();
    // The order finds no server and has to be sent again. By the time the server is back both are
    // waiting, and it would see 29 coins for a price of 30 if the order came first.
    server.server.goDown();
    expectToBuy([this] {
        game.wait(60'000);
        server.server.comeBack();
        hub.goBackToMenu();
    });
}

TEST_F(ResultTest, anOrderWaitsForTheResultAlsoWhenTheRefreshFails) {
    winWithoutConnection();
    // Meets the refresh that returning to the menu starts. Its failure must not let the order go
    // ahead of the result.
    server.next(DATA, DOWN);
    expectToBuy([this] {
        game.wait(10'000);
        hub.goBackToMenu();
    });
}

TEST_F(ResultTest, aNewQuizSendsNoOrderBeforeTheResultThatPaysForIt) {
    winWithoutConnection();
    // The result is refused a second time and the next data takes five seconds, so the new quiz
    // begins while the result is still owed.
    server.next(RESULT, DOWN);
    hub.goBackToMenuWithoutRefresh();
    game.wait(3000);
    server.next(DATA, late(5000));
    expectToBuy([this] {
        game.wait(500);
        beginWithStranger();
    });
}

TEST_F(ResultTest, aLogOutLosesNoResult) {
    const QString rival = winWithoutConnection();
    hub.logout();
    game.wait(70'000); // the mail has been read
    hub.signInController->logInWithEmail("ann@x.org", "secret");
    game.wait(10'000);
    EXPECT_FALSE(hub.pvpController->getPvpStatus(rival)->quiz->isAwaitingUser());
    // 29 coins and the three of the win: the result has outlived the log-out and was counted once.
    EXPECT_EQ(known().cash, 32);
    EXPECT_EQ(hub.getUser()->cash(), 32);
}

TEST_F(ResultTest, aLateAnswerToANewNameUndoesNothing) {
    server.rivalsPlayAtOnce();
    beginWithStranger();
    hub.goBackToMenu();
    game.wait(10'000);
    // The answer to the new name is made now but comes 15 seconds later. By then a power-up has
    // been used and a quiz played, and the old numbers in it must not overwrite the new ones.
    changeNameAndLeave();
    hub.quizController->startChallenge(hub.session.pvpStatusArray->front()->opponentId);
    game.wait(4000);
    hub.quizManager->usePowerUp();
    server.next(RESULT, late(15'000));
    answer(true);
    game.wait(60'000);
    EXPECT_EQ(known().quizzes, 1);
    EXPECT_EQ(hub.getUser()->powerups(), known().powerups);
}

TEST_F(ResultTest, resultsLeadThroughAChallenge) {
    beginWithStranger();
    const QString rival = hub.quizManager->getOpponentId(), name = hub.quizManager->getOpponentName();
    answer(true);
    game.wait(5000); // for the high score
    game.choose("sharingMC.tap");
    game.savePicture("ResultWaiting");
    EXPECT_EQ(server.server.count("/game/quiz/finish/"), 1);

    const QString film = hub.quizManager->getQuestionAt(0).getAnswerMovie()->id;
    // The heart is a switch: this tap sends a like, and the next one takes it back.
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
    // Lets the game learn that the rival has played, without which it wouldn't be Ann's turn.
    hub.homeRefresh->getUserData(HomeRefresh::RETURN);
    game.wait(1000);
    begin({{"opponentId", rival}});
    ASSERT_TRUE(hub.quizManager->hasPreviousQuiz());
    game.wait(1000); // until the curtain has closed over the next quiz
    // Kept from before the results are shown. Shortly after Next the screen must still show this
    // amount.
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
    // Ann has answered two quizzes, and looking through the results again has sent nothing more.
    EXPECT_EQ(server.server.count("/game/quiz/finish/"), 2);
}
