/*
 * Breaks off or slows down a chat and checks that texts, payments and settings end up the same in
 * the game and on the server. The fixture's start ends the game and builds a new one on the same
 * server and folder, so whatever survives was stored in the folder or fetched again. The tests
 * open the chat, write something while an answer is held back, then restart, log out or look
 * elsewhere. After that they compare heard, which is the server's side, with line, which is what
 * stands in the input field.
 */
#include "addPhone.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/SignInController.h"
#include "logic/records/ChatStates.h"
#include "logic/records/PvPStatus.h"
#include "main/Play.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

// Ann's game, which may end at any moment and start again, and her chat with Maya.
struct LateChatTest : testing::Test {
    static constexpr auto MAYA = "101";

    // Contact and challenge are written straight into the server's state while the game is already
    // running, so the refresh at the end is needed to make them known to it.
    LateChatTest() {
        start();
        game->signUp("ann@x.org");
        const QString ann = Game::instance().getUserId();
        contact = &server.state.contact(ann, MAYA, "random");
        send = "/platform/api/contact/id/" + contact->id + "/message/send";
        backend::Challenge &challenge = server.state.challenges["1"];
        challenge.id = "1";
        challenge.a = challenge.quiz.createdBy = ann;
        challenge.b = MAYA;
        challenge.quiz.playlist = server.catalogue.playlists.front().id;
        Game::instance().homeRefresh->getUserData(HomeRefresh::RETURN);
        game->wait(2000);
    }
    // The old game is gone before the new one is built, since both use the same folder. The tests
    // ask Game::instance() afresh after a restart instead of keeping a reference.
    void start() {
        game.reset();
        game.emplace(server, folder.path(), QSize(640, 960), addPhone);
        game->wait(2000);
    }
    void open(const QString &quiz = {}) {
        Game::instance().chatController->showChat(MAYA, quiz);
        game->wait(3000);
    }
    // The text is added to what the field already holds, so say({}) sends a text that the game has
    // put back there.
    void say(const QString &text) {
        game->type("ChatTextInput", text);
        GameStage::press(Qt::Key_Return);
        game->wait(500);
    }
    // An untouched field without a text gives its prompt, "Say something". Tests compare with that
    // to see that nothing is offered.
    QString line() { return dynamic_cast<Text &>(*game->find("ChatTextInput")).text(); }
    // What the server has received from Ann, in its own order, whatever the chat on the screen
    // shows.
    QStringList heard() const {
        QStringList texts;
        for (const backend::Message &message : contact->messages)
            if (message.from != MAYA)
                texts << message.text;
        return texts;
    }

    // Server and folder come before the game, so they outlive it. The contact points into the
    // server's state and therefore stays usable when the game restarts.
    backend::Backend server;
    const QTemporaryDir folder;
    std::optional<Play> game;
    backend::Contact *contact = nullptr;
    QString send;
};

} // namespace

TEST_F(LateChatTest, theEndOfTheGameLosesNoTextAndNoPayment) {
    using Answer = backend::Backend::Answer;
    open();
    // The function is given the finished answer, so the server has already taken the message when
    // the answer stalls. The game ends without having heard of it.
    server.next(send, [](const QJsonObject &answer) { return Answer(answer).stalledAt(Answer::FIRST); });
    say("It arrives");
    ASSERT_EQ(heard(), QStringList("It arrives"));
    contact->messages.push_back({contact->messages.back().sentAt + 1, MAYA, "It does", {}, {}});
    start();
    open();
    EXPECT_TRUE(game->says("Me: It arrives"));
    EXPECT_EQ(line(), "Say something") << "nothing is offered again";

    // A fixed answer takes the place of the real one here: the server does not store this message,
    // so the game has to offer the text again.
    server.next(send, Answer("").stalledAt(Answer::FIRST));
    contact->freeAgain.clear();
    Game::instance().homeRefresh->getUserData(HomeRefresh::RETURN);
    game->wait(2000);
    say("It does not");
    for (int restart = 0; restart < 3; ++restart) { // before the third one the player deletes it
        start();
        open();
        EXPECT_EQ(line(), restart < 2 ? "It does not" : "Say something");
        game->type("ChatTextInput", {});
        // Round 0 leaves the text as it was and round 1 deletes it, so round 2 finds the prompt.
        while (restart == 1 && !line().isEmpty())
            GameStage::press(Qt::Key_Backspace);
    }
    // The count must stay the same below: the next text goes out without another request to
    // /game/chat/.
    const int checks = server.server.count("/game/chat/");
    say("Now it does");
    game->wait(2000);
    EXPECT_EQ(heard(), QStringList({"It arrives", "Now it does"}));
    EXPECT_EQ(server.server.count("/game/chat/"), checks);
}

TEST_F(LateChatTest, theEndOfTheGameOrALogOutWhileItAsksCostsNothingMore) {
    using Answer = backend::Backend::Answer;
    backend::Player &ann = *server.state.player(Game::instance().getUserId());
    const auto logOutAndIn = [this] {
        Game::instance().logout();
        game->wait(70'000); // the mail has been read
        Game::instance().signInController->logInWithEmail("ann@x.org", "secret");
        game->wait(5000);
    };
    // The words serve as the message too, so a failed comparison shows which kind of ending it
    // was.
    const std::pair<const char *, Callback> ends[]{{"The end", [this] { start(); }}, {"A log-out", logOutAndIn}};
    for (const auto &[words, end] : ends) {
        ann.powerups = 2;
        // The clock gives milliseconds and the server counts in seconds, so this is one hour
        // ahead. Both rounds start with the same two power-ups and this time.
        contact->freeAgain[ann.id] = game->world.clock.wallTime() / 1000 + 3600;
        Game::instance().homeRefresh->getUserData(HomeRefresh::RETURN);
        open();
        server.next("/game/chat/", [](const QJsonObject &answer) { return Answer(answer).stalledAt(Answer::FIRST); });
        Game::instance().chatController->sendMessage(Game::instance().session.pvpStatusArray->front(), words,
                                                     ChatStates::POWERUP_MESSAGE);
        game->wait(1000);
        // The server has taken the payment, 2 - 1 = 1, while its answer to the game is held back.
        ASSERT_EQ(ann.powerups, 1);
        end();
        open();
        EXPECT_EQ(line(), words);
        game->savePicture("Chat-paid-before");
        say({});
        game->wait(2000);
        EXPECT_EQ(heard().last(), words);
        // Sending the text that was offered again must not take a second power-up, which would
        // leave 0.
        EXPECT_EQ(ann.powerups, 1);
    }
}

TEST_F(LateChatTest, whatIsBeingWrittenStaysWhileThePlayerLooksElsewhere) {
    open();
    game->type("ChatTextInput", "Do you know");
    Game::instance().goBackToMenu();
    game->wait(1000);
    open();
    EXPECT_EQ(line(), "Do you know");
    game->savePicture("Chat-written-before");
    game->type("ChatTextInput", " this one?");
    GameStage::press(Qt::Key_Return);
    game->wait(2000);
    EXPECT_EQ(heard(), QStringList("Do you know this one?"));
    open();
    EXPECT_EQ(line(), "Say something");

    // The text is written in the chat without a quiz and then carried into the chat opened for
    // one. The request has to name the quiz that is open when the text is sent.
    game->type("ChatTextInput", "Well played");
    open("1750032000");
    say({});
    game->wait(1000);
    game->choose("yesButton"); // it costs popcorn
    EXPECT_EQ(server.server.last("/game/chat/").fields["contextQuizDate"], "1750032000") << "it comments this quiz now";
}

TEST_F(LateChatTest, aTalkOnASlowNetworkReadsAsItWasWritten) {
    // The day as VIP is set on the server, and the restart lets the game learn of it before the
    // talk begins.
    server.state.player(Game::instance().getUserId())->vipUntil = game->world.clock.wallTime() / 1000 + 86400;
    start();
    // Each seed gives a network of its own. It is printed with a failure, so the same case can be
    // looked at again.
    for (const quint32 seed : {1, 2, 3, 4, 5}) {
        server.network.emplace(seed);
        open();
        game->wait(20'000);
        for (int i = 0; i < 5; ++i) {
            say(QString("%1. word of talk %2").arg(i).arg(seed));
            for (int look = 0; look < 15; ++look) {
                game->wait(200);
                QStringList said = GameStage::textsIn(game->stage.root).filter(": ");
                // Ann's texts differ by number and seed, so one that appears twice is the same
                // message shown double. The 15 looks after each text also catch this when it lasts
                // only for a moment.
                said.removeDuplicates();
                ASSERT_EQ(said, GameStage::textsIn(game->stage.root).filter(": "));
            }
        }
        game->wait(60'000);
        QStringList expected, shown = GameStage::textsIn(game->stage.root).filter(": ");
        // Of Maya's lines only their place among the others is compared, so both lists reduce them
        // to her name.
        for (const backend::Message &message : contact->messages)
            expected << (message.from == MAYA ? "Maya" : "Me: " + message.text);
        for (QString &text : shown)
            if (!text.startsWith("Me"))
                text = "Maya";
        const auto listed = [](const QStringList &texts) { return texts.join(" | ").toStdString(); };
        // The server also holds the talks of the former seeds. If the chat shows 8 lines, they are
        // compared with the last 8 messages there.
        EXPECT_EQ(listed(shown), listed(expected.last(shown.size()))) << seed;
        // Exactly five means that no text was lost and none was sent twice.
        EXPECT_EQ(heard().filter(QString("talk %1").arg(seed)).size(), 5) << seed;
        game->savePicture("Chat-slow-network");
    }
}

TEST_F(LateChatTest, aSettingThatNeverArrivedIsNotKept) {
    using Answer = backend::Backend::Answer;
    // The failure would come after 5000, but the game ends after 1000 and so does not hear of it.
    // The refresh then has to bring back the server's value.
    server.next("/game/user/updatepush-status/", Answer("down", 503).late(5000));
    Game::instance().settingsController->setShouldSaveAdvanceSettingsOnServer(
        {{"shouldPush", true}, {"shouldFilterChat", true}}, [] {});
    game->wait(1000);
    start();
    Game::instance().homeRefresh->getUserData(HomeRefresh::RETURN);
    game->wait(5000);
    EXPECT_FALSE(Game::instance().getUser()->chatFiltered);
}
