/*
 * Plays one exchange against the test backend: a message goes out while the chat with a contact is
 * open, and the reply has to show in the same list of messages. The requests for the home data are
 * counted before the long wait and again after it, which tells a reply that the open chat received
 * from one that a refresh brought.
 */
#include "addPhone.h"
#include "logic/chat/chatWith.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/Game.h"
#include "logic/records/ChatStates.h"
#include "logic/records/PvPStatus.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "main/PlayedGame.h"

#include <gtest/gtest.h>

TEST(LiveChatTest, aRivalAnswersWhileTheChatIsOpen) {
    backend::Backend server;
    PlayedGame game(server, {640, 960}, addPhone);
    server.state.contact(Game::instance().getUserId(), "101");
    const auto challenge = std::make_shared<PvPStatus>();
    challenge->opponentId = "101";
    Game::instance().homeRefresh->getUserData(HomeRefresh::RETURN);
    game.wait(1000);
    Game::instance().session.pvpStatusArray->push_back(challenge);

    ChatController &chat = *Game::instance().chatController;
    chat.showChat("101");
    game.wait(1000);
    chat.sendMessage(challenge, "Who has the popcorn?", ChatStates::DAILY_FREE_MESSAGE);
    game.wait(3000);
    // Bound once and read again after the second wait: the list behind it grows from 1 to 2.
    const auto &messages = chatWith("101")->messages();
    EXPECT_EQ(messages.size(), 1u); // she is still typing
    EXPECT_EQ(challenge->getMessagesReceivedCount(), 0);
    const int requests = int(server.server.count("/game/user/data/"));
    game.wait(10'000);
    ASSERT_EQ(messages.size(), 2u);
    EXPECT_EQ(messages.back()->sender()->id(), "101");
    EXPECT_EQ(challenge->getMessagesReceivedCount(), 1);
    EXPECT_EQ(server.server.count("/game/user/data/"), requests); // it came by itself
}
