/*
 * Drives a played game against a test server and checks when the home list fetches user data, and
 * what it shows while an answer is late, failed or refused. The tests act by touch or by direct
 * call, let time pass with game.wait, then compare words on the screen, positions or the server's
 * count of requests. The fixture waits first, because data that is still new is not asked for
 * again.
 */
#include "logic/controller/ChatController.h"
#include "logic/Game.h"
#include "logic/records/PvPStatus.h"
#include "main/PlayedGame.h"

#include <gtest/gtest.h>

namespace {

struct HomeTest : testing::Test {
    HomeTest() { game.wait(10'000); } // the next data may be asked for

    backend::Backend server;
    PlayedGame game{server};

    bool says(const QString &words) const { return game.says(words); }
    int requests() const { return server.server.count("/game/user/data/"); }
    // The finger lets go at y = 300 + distance, so pull(400) ends at 700, beyond the 600 where the
    // list already offers to refresh.
    void pull(double distance) { game.drag({320, 300}, {320, 300 + distance}, 10); }
};

} // namespace

TEST_F(HomeTest, pullingTheListDownFarEnoughBringsNewData) {
    const int before = requests();
    game.touches.press({320, 300});
    const auto moveTo = [this](double y) {
        game.touches.move({320, y});
        game.wait(300);
    };
    moveTo(370);
    EXPECT_TRUE(says("Pull to refresh"));
    moveTo(600);
    EXPECT_TRUE(says("Let go to refresh"));
    moveTo(350);
    EXPECT_TRUE(says("Pull to refresh"));
    // Let go only 50 below the start: the distance at release decides, not the farthest point
    // reached.
    game.touches.release({320, 350});
    game.wait(1000);
    EXPECT_EQ(requests(), before);

    pull(400);
    EXPECT_TRUE(says("Updating games"));
    game.wait(1000);
    EXPECT_EQ(requests(), before + 1);
    EXPECT_TRUE(says("Pull to refresh"));
}

TEST_F(HomeTest, anUpdateTellsWhoWaitsInTheMusicQuiz) {
    const auto waiting = [] { return Game::instance().sessionController->getPendingGames(); };
    EXPECT_EQ(waiting(), 0);
    server.state.contact(Game::instance().getUserId(), "101");
    pull(400);
    game.wait(1000);
    EXPECT_EQ(waiting(), 1);
}

TEST_F(HomeTest, anUpdateByItselfLeavesTheListWhereItIs) {
    const auto place = [this] { return game.text("Start a game")->bounds(game.stage.root.get()).center(); };
    const QPointF before = place();
    server.next("/game/user/data/",
                [=](const QJsonObject &answer) { return backend::Backend::Answer(answer).late(1000); });
    Game::instance().goBackToMenu();
    // 40 steps of 50 outlast the answer, which is 1000 late, so the place is compared both before
    // and after the data arrive.
    for (int waited = 0; waited < 2000; waited += 50) {
        game.wait(50);
        ASSERT_EQ(place(), before);
    }
}

TEST_F(HomeTest, anUpdateThatBringsNothingEndsAllTheSame) {
    pull(400);
    game.wait(1000);
    const int before = requests();
    pull(400);
    game.wait(1000);
    EXPECT_EQ(requests(), before) << "the data is new";
    EXPECT_TRUE(says("Pull to refresh"));

    game.wait(6000);
    // Two failures are queued, so that a second attempt would fail as well; the count below may
    // thus rise by more than one.
    for (int attempt = 0; attempt < 2; ++attempt)
        server.next("/game/user/data/", backend::Backend::Answer("", 500));
    pull(400);
    game.wait(5000);
    EXPECT_GT(requests(), before);
    EXPECT_TRUE(says("Pull to refresh"));
}

TEST_F(HomeTest, aNudgeThatTheServerRefusesIsOfferedAgainWithTheNextData) {
    const auto bob = std::make_shared<PvPStatus>();
    bob->opponentId = "5";
    Game::instance().session.pvpStatusArray->push_back(bob);
    ChatController &chat = *Game::instance().chatController;
    // The accepted nudge comes first and leaves "5" in nudgedFriends, so the refused one has to
    // take it out again.
    for (const bool isRefused : {false, true}) {
        if (isRefused)
            server.next("/game/user/nudge/", QJsonObject{{"error", "TooOften"}});
        chat.nudgeUser("5");
        game.wait(1000);
        EXPECT_EQ(chat.nudgedFriends.contains("5"), !isRefused);
    }
    EXPECT_EQ(server.server.last("/game/user/nudge/").fields["opponentId"], "5");
}
