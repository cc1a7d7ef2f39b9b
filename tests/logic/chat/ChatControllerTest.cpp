/*
 * Follows conversations between Ann and her opponents, from the text field to what the server has
 * stored. A text first needs a permission from CHECK and then goes to the contact's send path. If
 * either step fails, the text returns to the field, or is kept for its conversation when the field
 * is taken or the chat is closed. ChatScreenState plays the screen, heardBy() reads the server's
 * side and user().powerups() shows the price. The order of opening, leaving and waiting matters,
 * because answers come as wait() advances the clock.
 */
#include "logic/controller/ChatController.h"

#include "logic/challenges/SignedIn.h"
#include "logic/chat/MeetingInfoMessage.h"
#include "logic/chat/OpponentOnlineMessage.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/ChatStates.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "lumosdk/services/realtime/RealTimeService.h"
#include "platform/files/StorageManager.h"

namespace {

constexpr auto MAYA = "101", LEO = "102";

// The chat screen as far as a conversation needs one.
struct ChatScreenState final : ScreenNames {
    QStringList entries;
    QString field; // what the player may send next
    bool isOpen = false, areStatsShown = true;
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
    // Refusing tells the controller that the text found no room, because the chat is closed or the
    // player has begun another text. The controller must then keep it for later.
    bool undoLastMessage(const QString &text, const QString &, bool) override {
        if (!isOpen || !field.isEmpty())
            return false;
        field = text;
        return true;
    }
    bool updateStatsScreen(const WeeklyStatsList &) override {
        ++statistics;
        return areStatsShown;
    }
};

// Ann plays against Maya, whom she has talked with, and Leo, whom she has just met.
struct ChatControllerTest : SignedIn {
    ChatControllerTest()
        : SignedIn(std::make_shared<ChatScreenState>()) {
        // Contact times are in seconds. The meeting lies between Maya's two messages, at 100 and
        // 30 seconds ago, which is why "(met)" is expected between "Hello!" and "Ready?".
        const qint64 now = world.clock.wallTime() / 1000;
        backend::Contact &maya = server.state.contact(user().id, MAYA);
        maya.metAt = now - 50;
        maya.messages = {{now - 100.0, MAYA, "Hello!", {}, {}}, {now - 30.0, MAYA, "Ready?", {}, {}}};
        for (const char *opponent : {MAYA, LEO}) {
            backend::Challenge &challenge = server.state.challenges[opponent];
            challenge.id = challenge.a = opponent;
            challenge.b = challenge.quiz.createdBy = user().id;
            challenge.quiz.playlist = server.catalogue.playlists.front().id;
            server.state.contact(user().id, opponent);
        }
        // Set on the server only; the refresh below brings the power-ups and both challenges to
        // the device.
        server.state.player(user().id)->powerups = 3;
        refresh();
    }

    ChatController &chat() { return *game().chatController; }
    ChatScreenState &screen() { return static_cast<ChatScreenState &>(*screens); }
    void wait() { world.clock.advance(1000); }
    void open(const QString &opponentId) {
        chat().showChat(opponentId);
        wait();
    }
    void leave(const QString &opponentId) {
        // Closed before the controller hears of it, so anything it hands back from now on finds no
        // open screen.
        screen().isOpen = false;
        chat().leaveChat(opponentId);
    }
    void write(const QString &opponentId, const QString &text) {
        screen().field = text;
        chat().outgoing.write(opponentId, text);
    }
    // Empties the field first, as sending does on a real screen. Without that, undoLastMessage
    // would find the field taken and a refused text could not come back.
    void say(const QString &opponentId, const QString &text, const char *state = ChatStates::DAILY_FREE_MESSAGE) {
        write(opponentId, {});
        const auto challenge = challenges().getPvpStatus(opponentId);
        chat().sendMessage(challenge, text, state, {}, "chat");
        if (challenge->chatStatus)
            challenge->chatStatus->updateChatSendNextMessageTimestamp();
    }
    // Reads the server's own record, so it tells what has really arrived and not what the screen
    // claims.
    QStringList heardBy(const QString &opponentId) {
        QStringList texts;
        for (const auto &message : server.state.contact(user().id, opponentId).messages)
            if (message.from == user().id)
                texts << message.text;
        return texts;
    }
    QString messagesOf(const QString &opponentId) {
        return "/platform/api/contact/id/" + server.state.contact(user().id, opponentId).id + "/message/";
    }
};

const QString CHECK = "/game/chat/";

} // namespace

TEST_F(ChatControllerTest, showsWhenThePlayersMetAndWhatCameSinceTheOpening) {
    open(MAYA);
    EXPECT_EQ(screen().entries, QStringList({"Hello!", "(met)", "Ready?", "(online)"}));
    EXPECT_TRUE(RealTimeService::instance().enabled());
    say(MAYA, "Go!");
    // The text has not left the device yet: no time has passed since it was sent.
    EXPECT_EQ(heardBy(MAYA), QStringList());
    wait();
    EXPECT_EQ(screen().entries, QStringList({"Hello!", "(met)", "Ready?", "(online)", "Go!"}));
    chat().refreshMessages();
    // After the sending, "Go!" stood behind "(online)". The refresh builds the list anew, with the
    // sent text among the messages and "(online)" at the end.
    EXPECT_EQ(screen().entries, QStringList({"Hello!", "(met)", "Ready?", "Go!", "(online)"}));
    leave(MAYA);
    EXPECT_FALSE(RealTimeService::instance().enabled());
    EXPECT_EQ(heardBy(MAYA), QStringList("Go!"));
}

TEST_F(ChatControllerTest, whatComesLateStaysWithItsConversation) {
    // Maya's chat is left before any answer can come, so her messages and statistics arrive while
    // Leo's chat is open. They must not appear there, and her two messages must stay unread.
    chat().showChat(MAYA);
    chat().getStats(challenges().getPvpStatus(MAYA));
    leave(MAYA);
    open(LEO);
    EXPECT_EQ(screen().entries, QStringList({"(met)", "(online)"}));
    EXPECT_EQ(screen().statistics, 0);
    EXPECT_EQ(server.state.contact(user().id, MAYA).unreadBy(user().id), 2);
}

TEST_F(ChatControllerTest, aRefusedTextComesBackAndCostsNothing) {
    open(MAYA);
    // A refusal, a JSON null and an empty body must all count as no permission: the text returns,
    // it leaves the list, and neither the free message nor a power-up is used up.
    for (const char *answer : {R"({"error": "WrongChatStatus"})", "null", ""}) {
        server.next(CHECK, answer);
        say(MAYA, "Go!", ChatStates::POWERUP_MESSAGE);
        wait();
        EXPECT_EQ(screen().field, "Go!") << answer;
        EXPECT_FALSE(screen().entries.contains("Go!")) << answer;
        EXPECT_EQ(challenges().getPvpStatus(MAYA)->chatStatus->getState(), "OK") << answer;
        EXPECT_EQ(user().powerups(), 3) << answer;
    }
    EXPECT_EQ(heardBy(MAYA), QStringList());
    leave(MAYA);
    open(MAYA);
    // Opening a chat clears the field, so the controller must have kept the text. Once it is
    // deleted, nothing may be left over from the three refusals.
    EXPECT_EQ(screen().field, "Go!");
    write(MAYA, {});
    leave(MAYA);
    open(MAYA);
    EXPECT_EQ(screen().field, "") << "none of them comes again";
}

TEST_F(ChatControllerTest, whatIsWrittenWaitsInItsConversation) {
    open(MAYA);
    write(MAYA, "Hel");
    write(MAYA, "Hello");
    server.next(CHECK, QJsonObject{{"error", "WrongChatStatus"}});
    // Sent without say(), so the field still holds "Hello" and the refused "Go!" finds no room in
    // it. Both wait for Maya: the loop finds "Hello" first, then "Go!", then nothing, and Leo's
    // field stays empty.
    chat().sendMessage(challenges().getPvpStatus(MAYA), "Go!", ChatStates::DAILY_FREE_MESSAGE); // from elsewhere
    wait();
    leave(MAYA);
    open(LEO);
    EXPECT_EQ(screen().field, "");
    leave(LEO);
    for (const char *const text : {"Hello", "Go!", ""}) {
        open(MAYA);
        EXPECT_EQ(screen().field, text);
        write(MAYA, {});
        leave(MAYA);
    }
}

TEST_F(ChatControllerTest, textsThatFailLeaveThePriceAsItWas) {
    open(MAYA);
    const ChatStatus &status = *challenges().getPvpStatus(MAYA)->chatStatus;
    // Says one text for free and one for a power-up before either is answered. The user data fails
    // as well, so the device has to work out the price itself.
    const auto sayTwo = [&](const std::vector<QJsonObject> &answers) {
        for (const QJsonObject &answer : answers)
            server.next(CHECK, answer);
        say(MAYA, "One");
        say(MAYA, "Two", ChatStates::POWERUP_MESSAGE);
        server.next("/game/user/data/", backend::Backend::Answer("down", 503));
        server.next("/game/user/data/", backend::Backend::Answer("down", 503)); // which would tell the price
        wait();
    };
    const QJsonObject refusal{{"error", "InvalidMessage"}};
    sayTwo({refusal, refusal});
    EXPECT_EQ(status.getState(), "OK");
    EXPECT_EQ(user().powerups(), 3);
    // Only "One" is refused here. It leaves the free message unused, so "Two" takes it and the
    // three power-ups remain, while the state tells that the next text is no longer free.
    sayTwo({refusal});
    EXPECT_EQ(heardBy(MAYA), QStringList("Two"));
    EXPECT_EQ(status.getState(), "ServiceUnavailable");
    EXPECT_EQ(user().powerups(), 3) << "it was the free one";
}

TEST_F(ChatControllerTest, aSentTextHidesNothingThatWasAskedForBefore) {
    open(MAYA);
    leave(MAYA);
    server.next(messagesOf(MAYA) + "get",
                [](const QJsonObject &answer) { return backend::Backend::Answer(answer).late(5000); });
    open(MAYA);
    say(MAYA, "Go!");
    // Checked every second, before and after the late answer. Until it comes, "Hello!" must still
    // be there from the first opening; when it comes, it was asked for before "Go!" and must not
    // remove it.
    for (int i = 0; i < 10; ++i) {
        wait();
        EXPECT_TRUE(screen().entries.contains("Hello!") && screen().entries.contains("Go!"))
            << screen().entries.join(", ").toStdString();
    }
}

TEST_F(ChatControllerTest, aFailureIsToldOnlyWhereItLeavesNothingToRead) {
    open(MAYA);
    leave(MAYA);
    server.server.goDown();
    // Maya's messages are known from before, so a failed reload is not reported. Leo's chat has
    // nothing to show and reports one failure. The comparison of pointers works because opponent
    // is a copy of LEO itself.
    for (const char *const opponent : {MAYA, LEO}) {
        screens->taken();
        open(opponent);
        world.clock.advance(60'000);
        EXPECT_EQ(screens->taken().size(), opponent == LEO) << opponent;
        leave(opponent);
    }
    for (const bool areStatsShown : {true, false}) {
        screen().areStatsShown = areStatsShown;
        open(MAYA);
        screens->taken();
        chat().getStats(challenges().getPvpStatus(MAYA));
        world.clock.advance(60'000);
        // The bool stands for the expected number of popups: one if the statistics are on show,
        // none if the player has moved on.
        EXPECT_EQ(screens->taken().size(), areStatsShown);
    }
}

TEST_F(ChatControllerTest, somebodyWhomThePlatformHasJustIntroducedHearsTheFirstText) {
    constexpr auto ZOE = "103";
    // This challenge is on the device only, so the state that allows a text is set by hand.
    addChallenge(ZOE)->chatStatus = ChatStatus(QJsonObject{{"state", "OK"}});
    const int powerUps = user().powerups();
    for (int attempt = 0; attempt < 2; ++attempt) // as the chat opens, and for the text
        server.next("/platform/api/user/103/get", QJsonObject{{"error", "USER_NOT_FOUND"}});
    open(ZOE);
    say(ZOE, "Hello Zoe!", ChatStates::POWERUP_MESSAGE);
    wait();
    EXPECT_EQ(screen().field, "Hello Zoe!");
    EXPECT_EQ(user().powerups(), powerUps);
    say(ZOE, "Hello Zoe!");
    wait();
    EXPECT_EQ(heardBy(ZOE), QStringList("Hello Zoe!"));
    EXPECT_EQ(screen().entries, QStringList({"(met)", "Hello Zoe!", "(online)"}));
}

TEST_F(ChatControllerTest, anOpenChatKnowsWhatARefreshBrings) {
    // The pointer is taken before the refresh, as an open chat would hold it. The refresh must
    // change this same record; a new one in its place would leave the chat with the old state.
    const auto held = challenges().getPvpStatus(MAYA);
    EXPECT_EQ(held->chatStatus->getState(), "OK");
    server.state.contact(user().id, MAYA).freeAgain[user().id] = world.clock.wallTime() / 1000 + 3600;
    refresh();
    EXPECT_EQ(held->chatStatus->getState(), "ServiceUnavailable");
}

TEST_F(ChatControllerTest, textsArriveInTheOrderOfWriting) {
    open(MAYA);
    server.next(CHECK, [](const QJsonObject &answer) { return backend::Backend::Answer(answer).late(5000); });
    const QStringList words{"One", "Two", "Three"};
    for (const QString &word : words) {
        say(MAYA, word);
        wait();
    }
    say(LEO, "Somebody else waits for nothing");
    wait();
    EXPECT_EQ(heardBy(LEO).size(), 1);
    // Four seconds have passed since "One", less than the five its permission takes. Maya's three
    // texts are therefore still waiting behind the four entries of the opened chat, while Leo's
    // has gone through.
    chat().refreshMessages();
    EXPECT_EQ(screen().entries.mid(4), words);
    world.clock.advance(10'000);
    EXPECT_EQ(heardBy(MAYA), words);
}

TEST_F(ChatControllerTest, aTextThatNobodyGotWaitsInItsConversation) {
    open(MAYA);
    server.next(CHECK, QJsonObject{{"error", "WrongChatStatus"}});
    say(MAYA, "Go!");
    // Left before the refusal arrives, so no screen can take the text back. It must turn up in
    // Maya's chat and not in the one opened next.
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
    const QString send = messagesOf(MAYA) + "send";
    const auto sayWhile = [&](const auto &fault) {
        for (int attempt = 0; attempt < 2; ++attempt)
            server.next(send, fault);
        say(MAYA, "Go!");
        wait();
    };
    // The server stores the text but its answer is cut off, for the repeat too. The device has to
    // find the text in the conversation; taking it for lost would give it back and have it said
    // twice.
    sayWhile([](const QJsonObject &answer) { return Answer(answer).cutAt(Answer::FIRST); });
    EXPECT_EQ(screen().field, "");
    EXPECT_EQ(heardBy(MAYA), QStringList("Go!"));

    // This time the text does not arrive. An equal "Go!" from before is in the conversation, and
    // it must not be mistaken for this one.
    sayWhile(Answer("", 503));
    EXPECT_EQ(screen().field, "Go!") << "the same words from before are no proof";
    const int checks = server.server.count(CHECK);
    say(MAYA, "Go!");
    wait();
    EXPECT_EQ(heardBy(MAYA), QStringList({"Go!", "Go!"}));
    // The permission given for the failed attempt still holds, so sending the text again asks for
    // no other.
    EXPECT_EQ(server.server.count(CHECK), checks);
}

TEST_F(ChatControllerTest, aMessageThatArrivesBeforeItsAnswerStandsThereOnce) {
    server.next(messagesOf(MAYA) + "send",
                [](const QJsonObject &answer) { return backend::Backend::Answer(answer).late(8000); });
    open(MAYA);
    say(MAYA, "Go!");
    wait();
    backend::Contact &maya = server.state.contact(user().id, MAYA);
    // The wait above has let the server store "Go!", so back() is Ann's text and Maya's reply is
    // dated one second after it.
    maya.messages.push_back({maya.messages.back().sentAt + 1, MAYA, "Yes!", {}, {}});
    chat().refreshMessagesFromNotif(MAYA); // or any other way by which they come
    RealTimeService::instance().setEnabled(false);
    chat().refreshMessagesFromNotif(MAYA);
    wait();
    const QStringList whole{"Hello!", "(met)", "Ready?", "(online)", "Go!", "Yes!"};
    EXPECT_EQ(screen().entries, whole);
    // The late answer to the sending has now come as well. It must be matched with the "Go!" that
    // a refresh already brought, and not add a second one.
    world.clock.advance(10'000);
    EXPECT_EQ(screen().entries.mid(0, 6), whole);
    EXPECT_EQ(screen().entries.count("Go!"), 1);
}

TEST_F(ChatControllerTest, aPermissionWhoseAnswerIsLostIsPaidOnce) {
    using Answer = backend::Backend::Answer;
    const backend::Player &known = *server.state.player(user().id);
    open(MAYA);
    say(MAYA, "For free");
    wait();
    for (int attempt = 0; attempt < 2; ++attempt)
        server.next(CHECK, [](const QJsonObject &answer) { return Answer(answer).cutAt(Answer::FIRST); });
    say(MAYA, "For popcorn", ChatStates::POWERUP_MESSAGE);
    // Nothing is taken on the device before the permission is known. In the end one power-up is
    // gone on both sides, although the server was asked three times.
    EXPECT_EQ(user().powerups(), 3);
    world.clock.advance(10'000);
    EXPECT_EQ(heardBy(MAYA), QStringList({"For free", "For popcorn"}));
    EXPECT_EQ(known.powerups, 2);
    EXPECT_EQ(user().powerups(), 2);

    // Also when the repeat has no answer either, and the text is sent again, changed or not.
    for (const char *const again : {"To nobody", "To Maya"}) {
        // Enough lost answers for the text to come back unsent. The server has taken its power-up
        // by then, so sending again, with the same words or others, must use what is already paid:
        // 2 becomes 1 in the first round and 0 in the second.
        for (int attempt = 0; attempt < 4; ++attempt)
            server.next(CHECK, [](const QJsonObject &answer) { return Answer(answer).cutAt(Answer::FIRST); });
        const int powerUps = known.powerups;
        say(MAYA, "To nobody", ChatStates::POWERUP_MESSAGE);
        world.clock.advance(20'000);
        EXPECT_EQ(screen().field, "To nobody");
        say(MAYA, again, ChatStates::POWERUP_MESSAGE);
        world.clock.advance(20'000);
        EXPECT_EQ(heardBy(MAYA).last(), again);
        EXPECT_EQ(known.powerups, powerUps - 1);
        EXPECT_EQ(user().powerups(), powerUps - 1);
    }
}

TEST_F(ChatControllerTest, aLogOutLeavesATextThatIsStillLookedForOnTheDevice) {
    using Answer = backend::Backend::Answer;
    open(MAYA);
    for (int attempt = 0; attempt < 2; ++attempt)
        server.next(messagesOf(MAYA) + "send", Answer("", 503));
    // The sending fails and the look into the conversation gets no answer either, so the device
    // cannot tell whether the text has arrived.
    server.next(messagesOf(MAYA) + "get", Answer("").stalledAt(Answer::FIRST));
    say(MAYA, "Go!");
    wait();
    chat().refreshMessages();
    EXPECT_TRUE(screen().entries.contains("Go!")) << "nobody knows yet whether it has arrived";
    // Built before the log-out, while user() is still Ann. Unsent texts are stored as a list for
    // each pair of player and opponent.
    const QString key = user().id + '/' + MAYA;
    game().logout();
    world.clock.advance(60'000);
    const QVariantMap kept = StorageManager::instance().loadObject("unsentMessages.file").toMap();
    EXPECT_EQ(kept[key].toList().value(0).toMap()["text"], "Go!");
}

TEST_F(ChatControllerTest, aTextTellsOfItsOwnQuizOnly) {
    server.state.player(user().id)->vipUntil = world.clock.wallTime() / 1000 + 86400; // so the device tells of it
    refresh();
    const auto maya = challenges().getPvpStatus(MAYA);
    const QJsonObject quiz{{"createdAt", 2000}, {"createdBy", user().id}, {"playlistName", "Comedies"}};
    // The running quiz was created at 2000. A text sent for 2000 carries its playlist; one for
    // 1000 belongs to another quiz and must go without, which reads as an empty name below.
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
