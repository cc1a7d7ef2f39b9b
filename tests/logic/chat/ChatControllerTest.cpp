#include "logic/controller/ChatController.h"

#include "logic/challenges/SignedIn.h"
#include "logic/chat/MeetingInfoMessage.h"
#include "logic/chat/OpponentOnlineMessage.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/ChatStates.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "lumosdk/services/realtime/RealTimeService.h"

namespace {

constexpr auto MAYA = "101", LEO = "102";

// The chat screen as far as a conversation needs one.
struct ChatScreenState final : ScreenNames {
    QStringList entries;
    QString field; // what the player may send next
    bool isOpen = false;
    int statistics = 0;

    bool isChatScreen() const override { return isOpen; }
    void showChatScreen(const std::shared_ptr<PvPStatus> &, const std::shared_ptr<GameUser> &, const QString &,
                        const QString &) override {
        isOpen = true;
        field.clear();
    }
    void updateChatScreen(const std::vector<LumoMessage *> &messages, bool, bool) override {
        entries.clear();
        for (const LumoMessage *message : messages) {
            const auto *text = dynamic_cast<const LumoTextMessage *>(message);
            entries << (text ? text->text() : dynamic_cast<const MeetingInfoMessage *>(message) ? "(met)" : "(online)");
        }
    }
    bool undoLastMessage(const QString &text, const QString &) override {
        if (!isOpen || !field.isEmpty())
            return false;
        field = text;
        return true;
    }
    void updateStatsScreen(const WeeklyStatsList &) override { ++statistics; }
};

// Ann has talked with Maya, and has just met Leo.
struct ChatControllerTest : SignedIn {
    ChatControllerTest()
        : SignedIn(std::make_shared<ChatScreenState>()) {
        const qint64 now = world.clock.wallTime() / 1000;
        backend::Contact &maya = server.state.contact(user().id, MAYA);
        maya.metAt = now - 50;
        maya.messages = {{now - 100.0, MAYA, "Hello!", {}, {}}, {now - 30.0, MAYA, "Ready?", {}, {}}};
        server.state.contact(user().id, LEO);
        refresh();
        addChallenge(MAYA);
        addChallenge(LEO);
    }

    ChatController &chat() { return *game().chatController; }
    ChatScreenState &screen() { return static_cast<ChatScreenState &>(*screens); }
    void wait() { world.clock.advance(1000); }
    void open(const QString &opponentId) {
        chat().showChat(opponentId);
        wait();
    }
    void leave(const QString &opponentId) {
        screen().isOpen = false;
        chat().leaveChat(opponentId);
    }
    void say(const QString &opponentId, const QString &text) {
        chat().sendMessage(challenges().getPvpStatus(opponentId), text, ChatStates::DAILY_FREE_MESSAGE, {}, "chat");
    }
    QStringList heardBy(const QString &opponentId) {
        QStringList texts;
        for (const auto &message : server.state.contact(user().id, opponentId).messages)
            if (message.from == user().id)
                texts << message.text;
        return texts;
    }
};

const QString CHECK = "/game/chat/";

} // namespace

TEST_F(ChatControllerTest, showsWhenThePlayersMetAndWhatCameSinceTheOpening) {
    open(MAYA);
    EXPECT_EQ(screen().entries, QStringList({"Hello!", "(met)", "Ready?", "(online)"}));
    EXPECT_TRUE(RealTimeService::instance().enabled());
    say(MAYA, "Go!");
    EXPECT_EQ(heardBy(MAYA), QStringList());
    wait();
    EXPECT_EQ(screen().entries, QStringList({"Hello!", "(met)", "Ready?", "(online)", "Go!"}));
    chat().refreshMessages();
    EXPECT_EQ(screen().entries, QStringList({"Hello!", "(met)", "Ready?", "Go!", "(online)"}));
    leave(MAYA);
    EXPECT_FALSE(RealTimeService::instance().enabled());
    EXPECT_EQ(heardBy(MAYA), QStringList("Go!"));
}

TEST_F(ChatControllerTest, whatComesLateStaysWithItsConversation) {
    chat().showChat(MAYA);
    chat().getStats(challenges().getPvpStatus(MAYA));
    leave(MAYA);
    open(LEO);
    EXPECT_EQ(screen().entries, QStringList({"(met)", "(online)"}));
    EXPECT_EQ(screen().statistics, 0);
    EXPECT_EQ(server.state.contact(user().id, MAYA).unreadBy(user().id), 2);
}

TEST_F(ChatControllerTest, aRefusedTextComesBack) {
    open(MAYA);
    const auto &status = challenges().getPvpStatus(MAYA)->chatStatus;
    challenges().getPvpStatus(MAYA)->chatStatus = ChatStatus(QJsonObject{{"state", "OK"}});
    const struct {
        QString path;
        backend::Backend::Answer answer;
    } refusals[]{
        {CHECK, QJsonObject{{"error", "WrongChatStatus"}}},
        {CHECK, "<html>Log in to this hotspot</html>"},
        {"/platform/api/contact/id/" + server.state.contact(user().id, MAYA).id + "/message/send",
         QJsonObject{{"error", "INVALID_INPUT"}}},
    };
    for (const auto &[path, answer] : refusals) {
        screen().field.clear();
        server.next(path, answer);
        say(MAYA, "Go!");
        challenges().getPvpStatus(MAYA)->chatStatus = ChatStatus(); // as the screen has it wait
        wait();
        EXPECT_EQ(screen().field, "Go!") << qPrintable(path);
        EXPECT_EQ(status->getState(), "OK");
        EXPECT_FALSE(screen().entries.contains("Go!"));
    }
    EXPECT_EQ(heardBy(MAYA), QStringList());
    leave(MAYA);
    open(MAYA);
    EXPECT_EQ(screen().field, ""); // it was given back once
}

TEST_F(ChatControllerTest, aTextThatNobodyGotWaitsInItsConversation) {
    open(MAYA);
    server.next(CHECK, QJsonObject{{"error", "WrongChatStatus"}});
    say(MAYA, "Go!");
    leave(MAYA);
    wait();
    open(LEO);
    EXPECT_EQ(screen().field, "");
    leave(LEO);
    open(MAYA);
    EXPECT_EQ(screen().field, "Go!");
}

TEST_F(ChatControllerTest, aTextWhoseAnswerIsLostIsSaidAndPaidOnce) {
    using Answer = backend::Backend::Answer;
    open(MAYA);
    const QString send = "/platform/api/contact/id/" + server.state.contact(user().id, MAYA).id + "/message/send";
    const auto sayWhile = [&](const auto &fault) {
        for (int attempt = 0; attempt < 2; ++attempt)
            server.next(send, fault);
        say(MAYA, "Go!");
        wait();
    };
    sayWhile([](const QJsonObject &answer) { return Answer(answer).cutAt(Answer::FIRST); });
    EXPECT_EQ(screen().field, "");
    EXPECT_EQ(heardBy(MAYA), QStringList("Go!"));

    sayWhile(Answer("", 503));
    EXPECT_EQ(screen().field, "Go!") << "the same words from before are no proof";
    const int checks = server.server.count(CHECK);
    say(MAYA, "Go!");
    wait();
    EXPECT_EQ(heardBy(MAYA), QStringList({"Go!", "Go!"}));
    EXPECT_EQ(server.server.count(CHECK), checks);
}

TEST_F(ChatControllerTest, aLogOutLeavesATextThatIsStillLookedForInItsConversation) {
    using Answer = backend::Backend::Answer;
    open(MAYA);
    const QString messages = "/platform/api/contact/id/" + server.state.contact(user().id, MAYA).id + "/message/";
    const UnsentTexts kept(user().id, MAYA);
    for (int attempt = 0; attempt < 2; ++attempt)
        server.next(messages + "send", Answer("", 503));
    server.next(messages + "get", Answer("").stalledAt(Answer::FIRST));
    say(MAYA, "Go!");
    wait();
    game().logout();
    world.clock.advance(60'000);
    ASSERT_EQ(kept.all().size(), 1);
    EXPECT_EQ(kept.all().front().text, "Go!");
}

TEST_F(ChatControllerTest, findsWhatTheEndOfTheProgramCutShort) {
    const double now = double(world.clock.wallTime()) / 1000;
    UnsentTexts kept(user().id, MAYA);
    for (const char *text : {"Go!", "Still there?"})
        kept.add({text, {}, now});
    server.state.contact(user().id, MAYA).messages.push_back({now + 1, user().id, "Go!", {}, {}});
    open(MAYA);
    EXPECT_EQ(screen().field, "Still there?"); // the other one has arrived
    EXPECT_TRUE(kept.all().empty());
}

TEST_F(ChatControllerTest, aTextTellsOfItsOwnQuizOnly) {
    server.state.player(user().id)->vipUntil = world.clock.wallTime() / 1000 + 86400; // so the device tells of it
    refresh();
    const auto maya = addChallenge(MAYA);
    const QJsonObject quiz{{"createdAt", 2000}, {"createdBy", user().id}, {"playlistName", "Comedies"}};
    game().quizManager = std::make_shared<QuizManager>(game(), std::make_shared<Quiz>(quiz, user().id), maya);
    for (const char *createdAt : {"2000", "1000"}) { // the other one was refused then, and is sent again
        chat().sendMessage(maya, "What a game!", ChatStates::UNLIMITED_MESSAGES, createdAt, "quiz");
        wait();
    }
    QStringList playlists;
    for (const auto &message : server.state.contact(user().id, MAYA).messages)
        if (message.from == user().id)
            playlists << message.appData["quiz"]["playlistName"].toString();
    EXPECT_EQ(playlists, QStringList({"Comedies", ""}));
}
