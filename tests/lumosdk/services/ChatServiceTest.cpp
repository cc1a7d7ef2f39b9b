#include "lumosdk/services/Player.h"

#include "lumosdk/database/LocalDatabase.h"
#include "lumosdk/database/ModelDatabaseService.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/chat/LumoAudioMessage.h"
#include "lumosdk/services/chat/LumoEventMessage.h"
#include "lumosdk/services/chat/LumoImageMessage.h"
#include "lumosdk/services/chat/LumoMusicMessage.h"
#include "lumosdk/services/chat/LumoStickerMessage.h"
#include "lumosdk/services/chat/LumoVideoMessage.h"
#include "lumosdk/services/chat/LumoYoutubeMessage.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/realtime/RealTimeService.h"

#include <QJsonArray>

namespace {

const QString CHAT = "/api/contact/id/c2/message/";

struct ChatServiceTest : PlayerTest {
    LumoChat *chat = nullptr;

    ChatServiceTest() {
        signIn("1");
        chat = open();
        server.on(CHAT + "send", [this](const HttpServer::Request &request) {
            return QJsonObject{{"message", message(++lastTime, "1", request.fields["data"])}};
        });
    }
    static LumoChat *open(const QJsonObject &payload = {}) {
        return DuoService::instance().processDuoData({{"contactId", "c2"}, {"userId", "2"}, {"chat", payload}})->chat();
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

TEST_F(ChatServiceTest, theSameWordsSaidBeforeAreAnotherMessage) {
    server.on(CHAT + "send", HttpServer::Answer("", 503));
    open({{"latestMessage", message(90, "2", "hello")}}); // the page with the older ones has not come yet
    LumoTextMessage &lost = write("a");
    settle(30'000);
    page({message(90, "2", "hello"), message(80, "1", "a")}, false);
    ChatService::instance().getMessages(*chat);
    settle();
    EXPECT_EQ(shown(), "a hello");
    EXPECT_EQ(lost.status(), "failed");
    EXPECT_EQ(chat->pending().size(), 1u);
}

TEST_F(ChatServiceTest, aMessageThatAPageHasBroughtStaysSentWhenItsOwnAnswerIsLost) {
    server.on(CHAT + "send", HttpServer::Answer("").stalledAt(HttpServer::Answer::FIRST));
    page({message(101, "1", "a")}, false);
    LumoTextMessage &sent = write("a");
    ChatService::instance().getMessages(*chat);
    settle(1'000);
    EXPECT_EQ(sent.status(), "success");
    settle(30'000);
    EXPECT_EQ(end(), "REQUEST_TIMEOUT");
    EXPECT_EQ(sent.status(), "success");
    EXPECT_EQ(shown(), "a");
}

TEST_F(ChatServiceTest, aMessageThatIsTakenBackBeforeItsTurnIsNeverSent) {
    page({message(101, "1", "a")}, false);
    write("a");
    LumoTextMessage &second = write("b");
    int told = 0;
    Store::instance().signalsOf<LumoMessage>().removed.add([&] { ++told; });
    EXPECT_TRUE(ChatService::instance().deletePendingMessage(second));
    EXPECT_FALSE(ChatService::instance().deletePendingMessage(second));
    EXPECT_EQ(end(), "done, CANCELLED_BY_USER");
    EXPECT_EQ(told, 1);
    EXPECT_EQ(server.count(CHAT + "send"), 1);
    EXPECT_EQ(shown(), "a");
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

TEST_F(ChatServiceTest, theKindsOfMessagesSayWhatThePlatformExpects) {
    server.on(CHAT + "send", [this](const HttpServer::Request &request) {
        QJsonObject stored = message(++lastTime, "1", request.fields["data"]);
        stored["type"] = request.fields["type"];
        return QJsonObject{{"message", stored}};
    });
    page({}, false);
    const std::tuple<LumoMessage &, QString, QString> cases[] = {
        {LumoStickerMessage::createForSending(*chat, "s1", 10, 20), "json/sticker",
         R"({"height":20,"id":"s1","width":10})"},
        {LumoMusicMessage::createForSending(*chat, {{"title", "Song"}}, "listen"), "json/sharedSong",
         R"({"message":"listen","song":{"title":"Song"}})"},
        {LumoYoutubeMessage::createForSending(*chat, "v1", "http://preview"), "json/video",
         R"({"pid":"v1","preview":{"url":"http://preview"},"provider":"youtube"})"},
        {LumoEventMessage::createForSending(*chat, LumoEventMessage::EVENT_TYPE_JOIN_GROUP), "json/chatEvent",
         "JOIN_GROUP"},
    };
    for (const auto &[made, type, data] : cases) {
        follow(ChatService::instance().sendMessage(made));
        EXPECT_EQ(end(), "done");
        EXPECT_EQ(server.last(CHAT + "send").fields["type"], type);
        EXPECT_EQ(server.last(CHAT + "send").fields["data"], data);
        EXPECT_EQ(chat->latestMessage(), &made);
    }
}

namespace {

// Stores files as the test wants it.
struct Uploader final : IGoogleCloudStorageUpload {
    QStringList log;
    std::map<QString, QString> problems; // by path
    QJsonObject answer;

    void upload(const QString &path, const QString &address, const QString &fields, const Callback &callback) {
        log << path + " > " + address + ' ' + fields;
        callback(FILE_UPLOAD_PROGRESS, .5);
        if (const auto problem = problems.find(path); problem != problems.end())
            callback(problem->second, {});
        else
            callback(FILE_UPLOAD_DONE, jsonText(answer));
    }
    void uploadImageToServer(const QString &path, const QString &address, const QString &fields, int, int,
                             Callback callback) override {
        upload("image " + path, address, fields, callback);
    }
    void uploadVideoToServer(const QString &path, const QString &address, const QString &fields, int,
                             Callback callback) override {
        upload("video " + path, address, fields, callback);
    }
    void uploadBinaryFileToServer(const QString &path, const QString &address, const QString &fields,
                                  Callback callback) override {
        upload("file " + path, address, fields, callback);
    }
    QSize getImageSize(int, int, int width, int height) const override { return {width / 2, height / 2}; }
};

struct MediaMessageTest : ChatServiceTest {
    std::shared_ptr<Uploader> uploader = std::make_shared<Uploader>();

    MediaMessageTest() {
        Lumo::bridges().googleCloudStorageUploadManager = uploader;
        page({}, false);
        server.on(CHAT + "initUpload", R"({"content": {"uploadUrl": "c", "uploadFields": {"key": "1"}}})");
        store("json/image", R"({"url": "http://stored"})");
    }
    void store(const QString &type, const QString &data) {
        QJsonObject stored = message(++lastTime, "1", data);
        stored["type"] = type;
        uploader->answer = {{"success", true}, {"message", stored}};
    }
    QString file(const QString &name) const {
        const QString path = folder.filePath(name);
        QFile made(path);
        EXPECT_TRUE(made.open(QFile::WriteOnly));
        return path;
    }
};

} // namespace

TEST_F(MediaMessageTest, aPictureIsStoredBeforeItIsListed) {
    const QString path = file("a.jpg");
    auto &picture = LumoImageMessage::createForSending(*chat, path, 40, 20);
    QString progress;
    picture.uploadProgress.add([&](double value) { progress += QString::number(value); });
    follow(ChatService::instance().sendMessage(picture));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last(CHAT + "initUpload").fields["contentType"], "image/jpg");
    EXPECT_EQ(server.last(CHAT + "initUpload").fields["contentMeta"], R"({"height":10,"width":20})");
    EXPECT_EQ(uploader->log.join('|'), "image " + path + R"( > c {"key":"1"})");
    EXPECT_EQ(progress, "0.5");
    EXPECT_EQ(picture.url(), "http://stored");
    EXPECT_EQ(chat->latestMessage(), &picture);
    EXPECT_FALSE(QFile::exists(path));

    follow(ChatService::instance().forwardMessage(picture, *chat));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last(CHAT + "send").fields["data"], R"({"height":10,"url":"http://stored","width":20})");
    EXPECT_EQ(uploader->log.size(), 1) << "the file is stored already";
}

TEST_F(MediaMessageTest, aVideoComesAfterItsPreviewAndAProblemWithEitherEndsIt) {
    server.on(CHAT + "initUpload", R"({"content": {"uploadUrl": "c"}, "preview": {"uploadUrl": "p"}})");
    store("json/video", R"({"url": "http://stored"})");
    const QString path = file("a.mp4"), preview = file("a.jpg");
    auto &video = LumoVideoMessage::createForSending(*chat, 4, 3, path, preview);
    const std::tuple<QString, QString, QString> cases[] = {
        {"image " + preview, Uploader::FILE_TOO_BIG, "FILE_TOO_BIG"},
        {"image " + preview, Uploader::NOT_SUPPORTED, ""},
        {"video " + path, Uploader::FILE_UPLOAD_ERROR, ""},
    };
    for (const auto &[problem, code, told] : cases) {
        uploader->problems = {{problem, code}};
        follow(ChatService::instance().sendMessage(video));
        EXPECT_EQ(end(), told);
        EXPECT_EQ(video.status(), "failed");
        EXPECT_TRUE(QFile::exists(path));
    }
    uploader->problems.clear();
    uploader->log.clear();
    follow(ChatService::instance().sendMessage(video));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last(CHAT + "initUpload").fields["previewMeta"], R"({"height":3,"width":4})");
    EXPECT_TRUE(uploader->log[0].startsWith("image " + preview + " > p"));
    EXPECT_TRUE(uploader->log[1].startsWith("video " + path + " > c"));
    EXPECT_FALSE(QFile::exists(path));
}

TEST_F(MediaMessageTest, withoutAStorageAFileIsRefusedAtOnce) {
    Lumo::bridges().googleCloudStorageUploadManager = nullptr;
    follow(ChatService::instance().sendMessage(LumoAudioMessage::createForSending(*chat, "a.wav", 100)));
    EXPECT_EQ(end(), "NOT_AVAILABLE");
    EXPECT_TRUE(chat->pending().empty());
}

TEST_F(ChatServiceTest, aPlayerChoosesWhetherAConversationNotifies) {
    server.on("/api/contact/id/c2/update", "{}");
    follow(ChatService::instance().updateChatNotificationSettings(*chat, false));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/contact/id/c2/update").fields["newMessageNotif"], "false");
    EXPECT_FALSE(chat->chatNotifications());
}

TEST_F(ChatServiceTest, aListOfConversationsLeavesOutTheEmptyOnes) {
    auto &service = ChatService::instance();
    EXPECT_EQ(service.getCachedChatConnections().size(), 1u);
    EXPECT_TRUE(service.getCachedDisplayedChatConnections().empty());
    service.processChatData({{"latestMessage", message(7, "2", "hi")}}, *chat->connection());
    EXPECT_EQ(service.getCachedDisplayedChatConnections().size(), 1u);
    EXPECT_FALSE(chat->hasLoadedMessages());
    page({message(7, "2", "hi")}, false);
    service.getMessages(*chat);
    settle();
    EXPECT_TRUE(chat->hasLoadedMessages());
}

TEST_F(ChatServiceTest, aSampleIsKnownToNobodyElse) {
    auto &service = ChatService::instance();
    const LumoTextMessage &sample = service.typicalMessage();
    EXPECT_EQ(sample.text(), "bli");
    EXPECT_EQ(sample.sender(), Lumo::me()->profile());
    EXPECT_EQ(service.getCachedChats().size(), 1u);
    follow(service.forwardMessage(sample, *sample.chat()));
    EXPECT_EQ(end(), "INVALID_INPUT");
}

TEST_F(ChatServiceTest, theCopyOnTheDeviceServesWhereTheAppKeepsOne) {
    const auto savedMessages = [] { return LocalDatabase::instance().getEntriesOfTable("table_Message")->size(); };
    const auto reopen = [&] {
        settle();
        start();
        EXPECT_TRUE(ModelDatabaseService::loadModelsFromDatabase({"table_Message"}));
        chat = DuoService::instance().getCachedDuoById("2")->chat();
    };
    page({message(3, "2", "c"), message(2, "1", "b")}, true);
    ChatService::instance().getMessages(*chat);
    settle();
    EXPECT_EQ(savedMessages(), 0);

    chatSync = true;
    reopen();
    EXPECT_FALSE(chat->latestMessage());
    ChatService::instance().getMessages(*chat);
    reopen();
    EXPECT_EQ(savedMessages(), 2);
    server.on(CHAT + "get", HttpServer::Answer("broken", 500));
    follow(ChatService::instance().getMessages(*chat, true, false));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.count(CHAT + "get"), 3) << "the copy lacks the beginning";
    EXPECT_EQ(shown(), "b c");

    page({message(2, "1", "b"), message(1, "2", "a")}, false);
    ChatService::instance().getMessagesOlderThan(*chat->oldestMessage());
    reopen();
    follow(ChatService::instance().getMessages(*chat, true, false));
    follow(ChatService::instance().getMessagesOlderThan(*chat->latestMessage()));
    EXPECT_EQ(end(), "done, done");
    EXPECT_EQ(server.count(CHAT + "get"), 4);
    EXPECT_EQ(shown(), "a b c");
    EXPECT_FALSE(chat->hasMore());

    DuoService::instance().deleteDuo("c2");
    EXPECT_EQ(savedMessages(), 0);
}
