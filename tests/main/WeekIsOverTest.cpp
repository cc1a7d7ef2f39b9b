#include "logic/controller/SessionController.h"
#include "logic/controller/WeeklyTournamentController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "lumosdk/services/login/LoginService.h"
#include "Play.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

struct WeekIsOver : testing::Test {
    QTemporaryDir folder;
    backend::Backend server;
    Play play{server, folder.path()};

    WeekIsOver() {
        LoginService::instance().createUserWithEmail("ann@x.org").onSuccess([] {
            Game::instance().sessionController->getLumoUserAndUserData();
        });
        play.wait(1000);
        Game::instance().weeklyTournamentController->setWeeklyScoreResetTimestamp(1);
    }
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
    play.wait(4000);
    EXPECT_EQ(play.text("Your week")->name, "textfield");
    play.choose("nextButton");
    EXPECT_TRUE(showsHomeList());
}

TEST_F(WeekIsOver, withoutAnAnswerTheHomeListComesBack) {
    server.server.goDown();
    Game::instance().goBackToMenu();
    EXPECT_FALSE(showsHomeList());
    play.wait(60'000);
    EXPECT_TRUE(showsHomeList());
}
