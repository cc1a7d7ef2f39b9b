/*
 * Measures how long a chat takes to open and what dragging it costs. Each measurement signs in a
 * game of its own, passes made-up messages through AccountService, DuoService and ChatService, and
 * times the opening up to the first drawing. The messages are made before the timing starts, so
 * only showing them counts.
 */
#include "chat.h"

#include "logic/records/PvPStatus.h"
#include "logic/screens/IChatScreens.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/connection/DuoService.h"
#include "SignedInGame.h"

#include <cstdio>

namespace {

std::vector<LumoMessage *> conversation(int count) {
    Lumo::setMeID(AccountService::instance().processMeData({{"userId", "7"}, {"username", "me"}})->id());
    LumoChat &chat = *DuoService::instance().processDuoData({{"contactId", "c2"}, {"userId", "2"}})->chat();
    std::vector<LumoMessage *> messages;
    for (int i = 0; i < count; ++i) {
        // Between 0 and 54 letters are added, so that the texts differ in length. Messages 0, 3, 6
        // and so on are the player's own.
        const QString text = "Did you see the film with the whale? " + QString(i % 7 * 9, 'o');
        const QJsonObject json{{"sentAt", 1'700'000'000 + i},
                               {"fromUserId", i % 3 ? "2" : "7"},
                               {"type", "text"},
                               {"data", text},
                               {"fromApp", "Trivella"}};
        messages.push_back(ChatService::instance().processMessageData(json, chat));
    }
    return messages;
}

void measureConversation(QSize size, int count) {
    SignedInGame run(size);
    const auto maya = std::make_shared<PvPStatus>();
    // Has to be the userId that conversation gives the other side.
    maya->opponentId = "2";
    maya->chatStatus = ChatStatus(QJsonObject{{"state", "OK"}});
    const std::vector<LumoMessage *> messages = conversation(count);
    const double opening = run.timeToShow([&] {
        IChatScreens &screens = Game::instance().chatScreens;
        screens.showChatScreen(maya, Game::instance().getUser());
        screens.updateChatScreen(messages, false, true);
    });
    std::printf("chat of %d %dx%d opens in %.0f ms, scrolls at %.1f\n", count, size.width(), size.height(), opening,
                copiesPerDraggedFrame(run.stage, 17));
}

} // namespace

void measureChat() {
    for (const QSize size : {QSize(640, 960), QSize(1536, 2048)})
        for (const int count : {20, 2000})
            measureConversation(size, count);
}
