#include "logic/controller/WeeklyTournamentController.h"
#include "logic/IScreenManager.h"
#include "main/PlayedGame.h"

#include <gtest/gtest.h>

namespace {

struct WeekIsOver : testing::Test {
    backend::Backend server;
    PlayedGame game{server};

    WeekIsOver() { Game::instance().weeklyTournamentController->weeklyScoreResetTimestamp = 1; }
    static bool showsHomeList() { return Game::instance().screenManager->isPlayScreen(); }
};

} // namespace

TEST_F(WeekIsOver, thePlayerSeesTheResultOnceTheServerHasIt) {
    server.next("/game/user/data/", [](QJsonObject answer) {
        answer["pvpReset"] = true;
        return answer;
    });
    Game::instance().goBackToMenu();
    EXPECT_FALSE(showsHomeList()) << "the result waits for its numbers";
    game.wait(4000);
    EXPECT_EQ(game.text("Your week")->name, "textfield");
    game.choose("nextButton");
    EXPECT_TRUE(showsHomeList());
}

TEST_F(WeekIsOver, withoutAnAnswerTheHomeListComesBack) {
    server.server.goDown();
    Game::instance().goBackToMenu();
    EXPECT_FALSE(showsHomeList());
    game.wait(60'000);
    EXPECT_TRUE(showsHomeList());
}
