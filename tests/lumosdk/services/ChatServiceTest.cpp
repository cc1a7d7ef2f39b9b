#include "lumosdk/services/Player.h"

#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/realtime/RealTimeService.h"

#include <QJsonArray>

namespace {

const QString CHAT = "/api/contact/id/c2/message/";

struct ChatServiceTest : PlayerTest {
    LumoChat *chat = nullptr;

    ChatServiceTest() {
        signIn("1");
        chat = DuoService::instance().processDuoData({{"contactId", "c2"}, {"userId", "2"}})->chat();
        server.on(CHAT + "send", [this](const HttpServer::Request &request) {
            return QJsonObject{{"message", message(++lastTime, "1", request.fields["data"])}};
        });
    }
    static QJsonObject message(double time, const QString &sender, const QString &text) {
        return {{"sentAt", time}, {"fromUserId", sender}, {"type", "text"}, {"data", text}, {"status", "stored"}};
    }
    void page(const QJsonArray &messages, bool hasMore) {
        server.on(CHAT + "get", QJsonObject{{"messages", messages}, {"hasMore", hasMore}});
    }
    LumoTextMessage &write(const QString &text) {
        auto &made = LumoTextMessage::createForSending(*chat, text);
        follow(ChatService::instance().sendMessage(made));
        return made;
    }
    QString shown() const {
        QStringList texts;
        for (const LumoMessage *one : chat->messages())
            texts << one->content().toString();
        return texts.join(' ');
    }

    double lastTime = 100;
};

} // namespace

TEST_F(ChatServiceTest, messagesGoOutInTheirOrderAndEachIsListedOnce) {
    page({message(101, "1", "a")}, false); // asked for after the first message of a conversation
    write("a");
    write("b");
    write("c");
    EXPECT_EQ(chat->pending().size(), 3u);
    EXPECT_EQ(end(), "done, done, done");
    EXPECT_EQ(shown(), "a b c");
    EXPECT_TRUE(chat->pending().empty());
    follow(ChatService::instance().sendMessage(*chat->messages()[0]));
    follow(ChatService::instance().sendMessage(LumoTextMessage::createForSending(*chat, "")));
    EXPECT_EQ(end(), "MESSAGE_ALREADY_SENT, MESSAGE_NOT_PREPARED_FOR_SENDING");
}

TEST_F(ChatServiceTest, aMessageThatSeemedLostComesBackAsTheSameOne) {
    server.on(CHAT + "send", HttpServer::Answer("").stalledAt(HttpServer::Answer::FIRST));
    LumoTextMessage &lost = write("a");
    settle(30'000);
    EXPECT_EQ(end(), "REQUEST_TIMEOUT");
    EXPECT_EQ(lost.status(), "failed");
    page({message(101, "1", "a"), message(99.5, "2", "hello")}, false);
    ChatService::instance().getMessages(*chat);
    settle();
    EXPECT_EQ(shown(), "hello a");
    EXPECT_EQ(chat->messages()[1], &lost);
    EXPECT_EQ(lost.status(), "success");
    EXPECT_TRUE(chat->pending().empty());
    EXPECT_FALSE(chat->hasMore());
}

TEST_F(ChatServiceTest, aWaitingMessageNeverGoesOutInTheNameOfTheNextPlayer) {
    write("first");
    write("second");
    LoginService::instance().logOut();
    signIn("3");
    EXPECT_EQ(end(), "REQUEST_PURGED, REQUEST_PURGED");
    EXPECT_EQ(server.count(CHAT + "send"), 1);
    EXPECT_EQ(server.last(CHAT + "send").fields["authToken"], "token of 1");
}

TEST_F(ChatServiceTest, pagesJoinWithoutGapsAndSurviveAFailedFetch) {
    page({message(3, "2", "c"), message(2, "1", "b")}, true);
    ChatService::instance().getMessages(*chat);
    settle();
    page({message(2, "1", "b"), message(1, "2", "a")}, false);
    ChatService::instance().getMessagesOlderThan(*chat->oldestMessage());
    settle();
    EXPECT_EQ(server.last(CHAT + "get").fields["olderThan"], "2.001");
    EXPECT_EQ(shown(), "a b c");

    write("d");
    settle();
    server.on(CHAT + "get", HttpServer::Answer("broken", 500));
    ends.clear();
    follow(ChatService::instance().getMessages(*chat));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(shown(), "a b c d");

    page({message(300, "2", "z"), message(299, "2", "y")}, true);
    ChatService::instance().getMessages(*chat);
    settle();
    EXPECT_EQ(shown(), "y z"); // what lies between is not known
}

TEST_F(ChatServiceTest, twoPeopleMayWriteAtTheSameMoment) {
    page({message(5, "1", "mine"), message(5, "2", "yours"), message(5, "2", "yours")}, false);
    ChatService::instance().getMessages(*chat);
    settle();
    EXPECT_EQ(chat->messages().size(), 2u);
}

TEST_F(ChatServiceTest, unreadMessagesAreCountedUntilTheyAreRead) {
    RealTimeService::instance().setEnabled(true);
    int told = 0;
    chat->newMessage.add([&] { ++told; });
    realtime->received.dispatch(
        {{"contact", QJsonObject{{"contactId", "c2"},
                                 {"userId", "2"},
                                 {"chat", QJsonObject{{"messages", QJsonArray{message(7, "2", "hi")}}}}}}});
    EXPECT_EQ(told, 1);
    EXPECT_EQ(chat->nbUnread(), 1);
    server.on(CHAT + "read", "{}");
    follow(ChatService::instance().markAsRead(*chat));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last(CHAT + "read").fields["messageSentAt"], "7");
    EXPECT_EQ(chat->nbUnread(), 0);
}
