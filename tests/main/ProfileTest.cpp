/*
 * Opens profiles as the player does and checks three ways through them: looking at one's own,
 * reporting somebody's picture, and shuffling a suggested opponent for another. The server's
 * state, the game's lists and the screen are compared, since a failed report must leave the button
 * usable and a shuffle must change the list as well as the picture.
 */
#include "logic/controller/ProfileController.h"
#include "logic/controller/PvPController.h"
#include "logic/GameConstants.h"
#include "logic/GameUser.h"
#include "logic/IScreenManager.h"
#include "logic/screens/IProfileScreens.h"
#include "main/PlayedGame.h"

#include <gtest/gtest.h>

namespace {

struct ProfileTest : testing::Test {
    backend::Backend server;
    PlayedGame game{server};
    Game &hub = Game::instance();
};

} // namespace

TEST_F(ProfileTest, thePlayerSeesTheirOwn) {
    hub.profileController->showUserProfile();
    game.wait(1000);
    game.savePicture("OwnProfile");
    EXPECT_TRUE(game.find("activity")->isShown());
    EXPECT_TRUE(game.find("editButton")->takesTouches);
    game.choose("backButton");
    EXPECT_TRUE(hub.screenManager->isPlayScreen());
}

TEST_F(ProfileTest, aReportCanBeSentAgainUntilItHasArrived) {
    hub.profileController->showBigPicture("555");
    // Stands for the first report alone. The second tap gets the server's usual answer and so
    // succeeds.
    server.next("/game/user/profile/report/", QJsonObject{{"error", "Unknown"}});
    game.choose("reportButton");
    game.chooseText("OK");
    EXPECT_TRUE(game.says("Report this player"));
    game.choose("reportButton");
    EXPECT_TRUE(game.says("Reported"));
    game.savePicture("Reported");
    // Once the report has arrived, the button is dead, so the same picture can't be reported twice
    // from here.
    EXPECT_FALSE(game.find("reportButton")->takesTouches);
    game.choose("closeButton");
    EXPECT_TRUE(hub.screenManager->isPlayScreen());
}

TEST_F(ProfileTest, aShuffleBringsAnotherPlayer) {
    GameConstants::instance().randomVersion = 1;
    hub.pvpController->fetchBestMatchesDetails();
    game.wait(1000);
    const auto &matches = hub.matchProxy.bestMatchesDetails;
    ASSERT_FALSE(matches->empty());
    // A copy of the pointer, because the shuffle replaces the entry in this very list and the
    // former player is still needed for the comparison.
    const auto former = matches->front();
    const int popcorn = hub.getUser()->powerups();
    hub.profileScreens.showBestMatchesScreen(matches, 0);
    game.choose("refreshButton");
    game.choose("shuffleButton");
    EXPECT_FALSE(game.says(matches->front()->name)) << "the search shows for a while";
    game.wait(4000);
    EXPECT_NE(matches->front(), former);
    EXPECT_TRUE(game.says(matches->front()->name));
    EXPECT_FALSE(game.says(former->name));
    // The shuffle costs one power-up, counted from before the first tap.
    EXPECT_EQ(hub.getUser()->powerups(), popcorn - 1);
}
