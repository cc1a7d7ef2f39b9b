/*
 * Checks how the end of a week reaches the player: the home list is held back until the server has
 * answered, the result is shown, and without an answer the list comes back by itself. The tests
 * change the server's next answer beforehand or take the server down, and then let time pass.
 */
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/WeeklyTournamentController.h"
#include "logic/IScreenManager.h"
#include "logic/texts/TranslationManager.h"
#include "main/PlayedGame.h"

#include <gtest/gtest.h>

namespace {

struct WeekIsOver : testing::Test {
    backend::Backend server;
    PlayedGame game{server};

    // A reset time of 1 lies far in the past, so the week is over when the game goes to the menu.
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

TEST(NewsTest, theServerTellsOnceAndThePlayerSeesItAfterANewStart) {
    const QTemporaryDir folder;
    backend::Backend server;
    // The folder outlives each run, so what one run has saved there is found by the next.
    std::optional<Play> run;
    run.emplace(server, folder.path());
    run->signUp("ann@x.org");
    server.next("/game/user/data/", [](QJsonObject answer) {
        answer["pvpReset"] = true;
        answer["showBonus"] = "coin";
        answer["bonusAmount"] = 50;
        return answer;
    });
    Game::instance().screenManager->showSelectLocaleScreen();
    Game::instance().homeRefresh->getUserData(HomeRefresh::RETURN);
    run->wait(2000);
    // The first new start must show both the result and the bonus, the second neither, since the
    // first has used them up.
    for (const bool isNews : {true, false}) {
        run.reset();
        run.emplace(server, folder.path());
        run->wait(5000);
        EXPECT_EQ(run->says("Your week"), isNews);
        if (isNews)
            run->choose("nextButton");
        run->wait(2000);
        EXPECT_EQ(run->says(TranslationManager::getText("BONUS_POPUP_TITLE")), isNews);
    }
}

TEST_F(WeekIsOver, withoutAnAnswerTheHomeListComesBack) {
    server.server.goDown();
    Game::instance().goBackToMenu();
    EXPECT_FALSE(showsHomeList());
    game.wait(60'000);
    EXPECT_TRUE(showsHomeList());
}
