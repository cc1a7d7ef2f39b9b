/*
 * Opens the choice of opponents on a simulated iPhone or tablet and follows the search for players
 * nearby through its texts: searching, one found, several found, nobody. One test lets the played
 * bridge find them, while the other hands the screen a list and fills it itself.
 */
#include "logic/controller/PvPController.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/LumoMe.h"
#include "main/PlayedGame.h"
#include "platform/device/DeviceFacts.h"
#include "PlayedMultiPeer.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/home/CreateGameScreen.h"

#include <gtest/gtest.h>

namespace {

// Players in the same room, on the only system that can find them.
struct NearbyTest : testing::Test {
    explicit NearbyTest(QSize size = {640, 960})
        : game(server, size, [](World &world) { world.add<MultiPeerBridge, PlayedMultiPeer>(); }) {
        // Set before the screen opens, as the button for this kind of search is expected on it.
        DeviceFacts::instance().manufacturer = "iOS";
        DeviceFacts::instance().operatingSystem = "iPhone OS 7.1";
        Game::instance().pvpController->showCreateGameScreen();
    }

    backend::Backend server;
    PlayedGame game;
    // Declared last because it refers into the game, which in turn needs the server.
    ScreenManager &screens = dynamic_cast<ScreenManager &>(*Game::instance().screenManager);
};

struct NearbyOnATablet : NearbyTest {
    NearbyOnATablet()
        : NearbyTest({1536, 2048}) {}
};

} // namespace

TEST_F(NearbyTest, appearOneAfterTheOther) {
    game.choose("iosConnectButton");
    EXPECT_TRUE(game.says("Looking around."));
    game.savePicture("NearbySearching");
    game.wait(3000);
    EXPECT_TRUE(game.says("One player found"));
    game.savePicture("NearbyOne");
    game.wait(30'000);
    EXPECT_TRUE(game.says("3 players found")) << "each of them once, and never the player";
    game.savePicture("Nearby");

    game.choose("backButton");
    ASSERT_TRUE(screens.current<CreateGameScreen>());
    game.choose("iosConnectButton");
    EXPECT_TRUE(game.says("3 players found")) << "at once";
    game.choose("action");
    EXPECT_TRUE(game.find("awesomeBTN")->isShown()) << "the playlists of a beginner";
}

TEST_F(NearbyOnATablet, mayComeLate) {
    // The screen shares this list but does not watch it: a player added later shows only after
    // updateLocalMatchScreen. The search gives up between 59 and 60 seconds, and a late find still
    // replaces the notice.
    const auto found = std::make_shared<PeerList::element_type>();
    screens.showLocalMatchScreen(found);
    game.wait(59'000);
    EXPECT_TRUE(game.says("Looking around..."));
    game.wait(1000);
    EXPECT_TRUE(game.says("Nobody found nearby"));
    EXPECT_TRUE(game.says("Please try again later."));
    game.savePicture("NearbyNobody");
    found->push_back(Lumo::me()->profile());
    screens.updateLocalMatchScreen();
    game.wait(1000);
    EXPECT_TRUE(game.says("One player found"));
    EXPECT_FALSE(game.says("Please try again later."));
    game.savePicture("NearbyLate");
}
