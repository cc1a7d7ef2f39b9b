/*
 * Looks for an opponent from the screen for new games, once among the contacts and once by an
 * address that the server does not know.
 */
#include "logic/controller/PvPController.h"
#include "main/PlayedGame.h"

#include <gtest/gtest.h>

namespace {

// Somebody to play with is to be found.
struct OpponentTest : testing::Test {
    OpponentTest() { Game::instance().pvpController->showCreateGameScreen(); }

    // Has to come before the game, which is built with it.
    backend::Backend server;
    PlayedGame game{server};
};

} // namespace

TEST_F(OpponentTest, whoKnowsNobodyFindsPeopleAmongTheContacts) {
    game.choose("lumoButton");
    game.savePicture("LumoFriends");
    game.chooseText("Kenji Mori");
    EXPECT_TRUE(game.find("awesomeBTN")->isShown()) << "the playlists of a beginner";
}

TEST_F(OpponentTest, whoIsNotHereYetCanBeInvited) {
    game.choose("emailButton");
    // Qt's codes for letters are those of the capitals, so "b" is sent with the code of "B". The
    // "@" and the dot stay as they are.
    for (const QChar character : QString("bob@x.org")) // the only field waits for it
        Play::press(character.toUpper().unicode(), character);
    Play::press(Qt::Key_Return);
    game.wait(1000);
    EXPECT_TRUE(game.says("bob@x.org isn't here yet.\nWould you like to send an invitation?"));
}
