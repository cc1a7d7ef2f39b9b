/*
 * Plays the chat with an opponent through its real controls and compares what the screen says with
 * what the server holds. The fixture writes sixty messages into the server's state, puts a row for
 * Maya into the game's list and taps it, so that a test body begins in the open conversation. The
 * tests then queue answers or add contacts at the server and read the screen by its texts. Answers
 * need game time to arrive, which is why waits stand between a deed and the look at its outcome.
 */
#include "logic/controller/ChatController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/ICurrentScreen.h"
#include "main/PlayedGame.h"
#include "ui/pictures/PlayerPicture.h"

#include <gtest/gtest.h>

namespace {

constexpr auto MAYA = "101";

// Ann plays against Maya, who has written sixty times.
struct ChatTest : testing::Test {
    // The messages must be on the server before the refresh asks for the player's data. Maya's row
    // is added after the two seconds given to that refresh, and the menu is shown without another,
    // so that the tap finds the row as it was made here.
    ChatTest() {
        const QString ann = hub.getUserId();
        contact = &server.state.contact(ann, MAYA, "random");
        const double now = double(game.world.clock.wallTime()) / 1000;
        for (int i = 0; i < 60; ++i)
            contact->messages.push_back({now - 6000 + i, MAYA, "Line " + QString::number(i), {}, {}});
        const auto maya = std::make_shared<PvPStatus>();
        maya->opponentId = MAYA;
        maya->shortName = "Maya L.";
        maya->chatStatus = ChatStatus(QJsonObject{{"state", "OK"}});
        hub.homeRefresh->getUserData(HomeRefresh::RETURN);
        game.wait(2000);
        hub.session.pvpStatusArray->push_back(maya);
        hub.goBackToMenuWithoutRefresh();
        game.wait(1000);
        game.choose("friendsPicture");
    }
    void say(const QString &text) {
        game.type("ChatTextInput", text);
        GameStage::press(Qt::Key_Return);
        game.wait(1500);
    }

    // Declared before the game, which refers to it, and so built first and destroyed last.
    backend::Backend server;
    PlayedGame game{server};
    Game &hub = Game::instance();
    backend::Contact *contact = nullptr;
};

} // namespace

TEST_F(ChatTest, aTapOnAnOpponentBringsTheConversation) {
    ASSERT_TRUE(hub.currentScreen.isChatScreen());
    EXPECT_TRUE(game.says("Maya L: Line 59"));
    say("See you!");
    EXPECT_EQ(contact->messages.back().text, "See you!");
    EXPECT_TRUE(game.says("Me: See you!"));
    game.savePicture("Chat-played");

    game.chooseText("Stats");
    EXPECT_FALSE(game.says("Me: See you!"));
    game.chooseText("OK"); // the server knows of no quiz
    game.chooseText("Messages");
    EXPECT_TRUE(game.says("Me: See you!"));

    // Stops as soon as the oldest line shows. The limit of 40 turns, 20 seconds of waiting, makes
    // a missing page a failure instead of an endless loop.
    for (int i = 0; i < 40 && !game.says("Maya L: Line 0"); ++i) {
        game.touches.wheel({300, 500}, {0, -20});
        game.wait(500);
    }
    EXPECT_TRUE(game.says("Maya L: Line 0")) << "older pages come by themselves";
    GameStage::press(Qt::Key_Back);
    game.wait(1000);
    EXPECT_TRUE(hub.currentScreen.isPlayScreen());
}

TEST_F(ChatTest, anOpponentWithoutAPictureHasTheOneThatThePlatformKnows) {
    const PvPStatus &maya = *hub.session.pvpStatusArray->back();
    ASSERT_EQ(maya.getOpponentPictureUrl(), "");
    Friend person;
    person.opponentId = MAYA;
    for (const PlayerPicture &picture : {PlayerPicture::of(maya), PlayerPicture::of(person)})
        EXPECT_TRUE(picture.url.startsWith(server.state.player(MAYA)->pictureUrl)) << qPrintable(picture.url);
}

TEST_F(ChatTest, aRefusedTextStandsInTheFieldAgain) {
    server.next("/game/chat/", QJsonObject{{"error", "WrongChatStatus"}});
    say("See you!");
    EXPECT_NE(contact->messages.back().text, "See you!");
    EXPECT_FALSE(game.says("Me: See you!"));
    // Without "Me: " before it, as it is no line of the conversation.
    EXPECT_TRUE(game.says("See you!"));
    game.savePicture("Chat-refused");
}

TEST_F(ChatTest, theFirstMessageCanBeWrittenThoughNothingCouldBeLoaded) {
    const auto theo = std::make_shared<PvPStatus>();
    theo->opponentId = "102";
    theo->chatStatus = ChatStatus(QJsonObject{{"state", "OK"}});
    hub.session.pvpStatusArray->push_back(theo);
    server.state.contact(hub.getUserId(), "102");
    // Two failures are queued, so that a second request to this path fares no better than the
    // first.
    for (int attempt = 0; attempt < 2; ++attempt)
        server.next("/game/chat/", backend::Backend::Answer("", 500));
    hub.chatController->showChat("102");
    EXPECT_TRUE(game.says("Loading…"));
    game.wait(5000);
    EXPECT_FALSE(game.says("Loading…"));
    EXPECT_TRUE(game.find("ChatTextInput")->isShown());
}

TEST_F(ChatTest, theNumbersLeadToTheMessages) {
    const QString theo = "102";
    backend::Contact &talk = server.state.contact(hub.getUserId(), theo);
    const double now = double(game.world.clock.wallTime()) / 1000;
    for (int i = 0; i < 5; ++i)
        talk.messages.push_back({now - 100 + i, theo, "Line " + QString::number(i), {}, {}});
    hub.homeRefresh->getUserData(HomeRefresh::RETURN);
    game.wait(2000);
    const auto challenge = std::make_shared<PvPStatus>();
    challenge->opponentId = theo;
    challenge->shortName = "Theo";
    challenge->chatStatus = ChatStatus(QJsonObject{{"state", "OK"}});
    hub.session.pvpStatusArray->push_back(challenge);
    hub.chatController->showStats(theo);
    game.wait(1000);
    game.chooseText("OK"); // the server knows of no quiz
    game.chooseText("Messages");
    game.wait(2000);
    game.savePicture("Chat-after-numbers");
    for (int i = 0; i < 5; ++i)
        EXPECT_TRUE(game.says("Theo: Line " + QString::number(i))) << i;
}
