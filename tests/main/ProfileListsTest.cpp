/*
 * Sets up a rival on the server with one opponent, one playlist and 25 liked films, then opens
 * each list from her profile and checks that it shows what the server holds.
 */
#include "logic/controller/ProfileController.h"
#include "main/PlayedGame.h"

#include <gtest/gtest.h>

// The lists that a profile leads to, with what the server tells of a player.
TEST(ProfileLists, comeFromTheServer) {
    backend::Backend server;
    PlayedGame game{server};
    const QString maya = server.catalogue.rivals[0].id, opponent = server.catalogue.rivals[1].id;
    // Turns an existing challenge into one between the two rivals, so that Ann has no part in it
    // and the opponent can be known from the server alone.
    backend::Challenge &challenge = server.state.challenges["1"];
    challenge.a = maya;
    challenge.b = opponent;
    backend::Player &player = *server.state.player(maya);
    player.playlists = QStringList(server.catalogue.playlists.front().id);
    player.likes.clear();
    for (size_t i = 0; i < 25; ++i) // more than a page
        player.likes << server.catalogue.films()[i].id;
    ProfileController &profiles = *Game::instance().profileController;
    profiles.showProfileFromId(maya);
    game.wait(1000);
    const auto profile = Game::instance().profileProxy.getProfileDetails(maya);
    EXPECT_EQ(profile->likes.size(), 20) << "the first page, for its covers";

    profiles.showCurrentOpponents(profile);
    game.wait(1000);
    EXPECT_TRUE(game.says(server.state.player(opponent)->name()));
    EXPECT_TRUE(game.find("musicCompatibility")->isShown());
    game.choose("backButton");

    profiles.showPlaylists(profile);
    game.wait(1000);
    EXPECT_TRUE(game.says(server.catalogue.playlists.front().name));
    game.choose("backButton");

    profiles.showLikes(profile);
    game.wait(5000);
    // The profile came with a page of 20; opening the list has fetched the other 5 into the same
    // profile object.
    EXPECT_EQ(profile->likes.size(), 25);
    EXPECT_TRUE(game.says("Liked films"));
}
