/*
 * Shows the chat with one opponent on a stage and checks which messages exist as texts, where they
 * stand and what they say. The fixture Chat makes the player, the opponent and their conversation;
 * say() adds a message to its list, and open() shows the screen and hands that list over. Later
 * changes to the list reach the screen only through another updateChatScreen. Time is that of the
 * stage's world, so the age of a message is exact until a test lets time pass.
 */
#include "logic/GameConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/connection/DuoService.h"
#include "platform/input/Touches.h"
#include "ui/chat/messages/ChatElement.h"
#include "ui/chat/PvpProfile.h"
#include "ui/PlayerOnStage.h"

#include <gtest/gtest.h>
#include <QElapsedTimer>

namespace {

// The player's id is 7, Maya's is 2.
struct Chat : PlayerOnStage {
    explicit Chat(QSize size = {640, 960})
        : PlayerOnStage(size) {
        maya->opponentId = "2";
        maya->shortName = "Maya L.";
        maya->isOpponentOnline = true;
        maya->chatStatus = ChatStatus(QJsonObject{{"state", "OK"}});
        hub->session.pvpStatusArray->push_back(maya);
    }

    double now() const { return double(world.clock.wallTime()) / 1000; }
    // The scores are seen from the side of whoever sends the message, not from that of the player.
    static QJsonObject quiz(const QString &state, int sender, int opponent, const QString &playlist) {
        return {{"quiz", QJsonObject{{"state", state},
                                     {"senderScore", sender},
                                     {"opponentScore", opponent},
                                     {"playlistName", playlist}}}};
    }
    // Adds a message that was sent so many seconds ago. The sender, the data and the time replace
    // what is in more, while a type or an app given there is kept. Messages are to be added from
    // old to new, as the list is handed on in this order.
    LumoMessage *say(const QString &sender, const QJsonValue &data, double ago, QJsonObject more = {}) {
        more["fromUserId"] = sender;
        more["data"] = data;
        more["sentAt"] = now() - ago;
        if (!more.contains("type"))
            more["type"] = "text";
        if (!more.contains("fromApp"))
            more["fromApp"] = "Trivella";
        messages.push_back(ChatService::instance().processMessageData(more, *chat));
        return messages.back();
    }
    // The screen has to exist before it can be given messages; the ticks then let it lay them out.
    void open() {
        screens->showChatScreen(maya, user, {}, {});
        screens->updateChatScreen(messages, hasMore, true);
        tick(2);
    }

    const std::shared_ptr<PvPStatus> maya = std::make_shared<PvPStatus>();
    // This runs before the constructor's body. The player's own id is set first, so that it is
    // known when the conversation with user 2 is made.
    LumoChat *const chat = [] {
        Lumo::setMeID(AccountService::instance().processMeData({{"userId", "7"}, {"username", "me"}})->id());
        return DuoService::instance().processDuoData({{"contactId", "c2"}, {"userId", "2"}})->chat();
    }();
    std::vector<LumoMessage *> messages;
    bool hasMore = false;
};

} // namespace

TEST(ChatScreenTest, aLongConversationIsAsLightAsAShortOne) {
    Chat game;
    // Every third message is the player's own, and the lengths go from 0 to 72 letters in steps of
    // 12, so that the heights differ. The ages fall from 9000 seconds, which makes the last one
    // the newest.
    for (int i = 0; i < 2000; ++i)
        game.say(i % 3 ? "2" : "7", QString("%1. %2").arg(i).arg(QString(i % 7 * 12, 'o')), 9000 - i);
    game.hasMore = true;
    game.open();
    // Those that exist, from above to below.
    const auto numbers = [&game] {
        std::vector<int> all;
        // A text such as "Maya L: 5. ooo" loses the name up to the colon and then all from the
        // point on, which leaves 5.
        for (const QString &text : GameStage::textsIn(game.stage.root))
            if (text.contains(". "))
                all.push_back(text.section(": ", 1).section('.', 0, 0).toInt());
        return all;
    };
    // Spells message i just as the loop above did. It must be one that numbers() lists, since the
    // text is used without a check.
    const auto topOf = [&game](int i) {
        const Text *const text =
            game.text(QString("%1: %2. %3").arg(i % 3 ? "Maya L" : "Me").arg(i).arg(QString(i % 7 * 12, 'o')));
        return text->bounds(game.stage.root.get()).top();
    };
    EXPECT_EQ(numbers().back(), 1999);
    EXPECT_GT(topOf(1999), 600);
    // Scrolls up until message 0 exists; the limit of turns ends the test if the list gets stuck.
    for (int turn = 0; numbers().front() > 0 && turn < 500; ++turn) {
        game.touches.wheel({300, 500}, {0, -20});
        game.tick(4);
        const std::vector<int> shown = numbers();
        // Of the 2000 messages fewer than 40 may exist at a time. They have to follow each other,
        // so 1990 to 1999 must be ten texts, and they must reach beyond what is seen above and
        // below.
        ASSERT_LT(shown.size(), 40u);
        ASSERT_EQ(shown.back() - shown.front() + 1, int(shown.size())) << "without a gap";
        ASSERT_LT(topOf(shown.front()), 200);
        ASSERT_GT(topOf(shown.back()), 700);
    }
    game.tick(50);
    // Many frames at the top must not ask for older messages again and again.
    EXPECT_EQ(game.events().count("See More Messages"), 1);

    // What the player reads stays where it is.
    const double before = topOf(1);
    std::vector<LumoMessage *> older;
    for (int i = 0; i < 30; ++i)
        older.push_back(game.say("2", "An older one", 20'000 - i));
    // say() has put the older ones at the end as well. They are cut off there and go to the front,
    // where their age belongs.
    game.messages.resize(2000);
    game.messages.insert(game.messages.begin(), older.begin(), older.end());
    game.screens->updateChatScreen(game.messages, false, false);
    game.tick(5);
    // Thirty messages came in above, yet the one being read has not moved by a pixel.
    EXPECT_EQ(topOf(1), before);
    game.touches.wheel({300, 500}, {0, -1});
    game.tick(10);
    EXPECT_GT(topOf(1), before);
    EXPECT_TRUE(game.text("Maya L: An older one"));
    game.screens->updateChatScreen(game.messages, false, true);
    game.tick();
    // With true as the last argument the list goes to the newest message, while false above left
    // it in its place.
    EXPECT_GT(topOf(1999), 600);
}

TEST(ChatScreenTest, saysWhyNobodyCanWrite) {
    for (const bool isFiltered : {true, false}) {
        Chat game;
        // A filtered chat needs both flags here, that of the player and that of the chance
        // encounter. Only this case can be helped by the settings, so only here are they
        // mentioned.
        game.user->chatFiltered = game.maya->isRandomEncounter = isFiltered;
        if (!isFiltered)
            game.maya->chatStatus = ChatStatus(QJsonObject{{"state", "OpponentBlocked"}});
        game.open();
        EXPECT_TRUE(game.says(TranslationManager::getText("OPPONENT_UNAVAILABLE_TITLE")));
        EXPECT_EQ(game.says(TranslationManager::getText("USER_UNAVAILABLE_CHANGE_SETTINGS")), isFiltered);
        game.savePicture(isFiltered ? "chat-filtered" : "chat-unavailable");
    }
}

TEST(ChatScreenTest, tellsHowLongAgoSomethingWas) {
    const Chat game;
    // The pairs lie on both sides of each limit. Times are rounded and not cut off: 90 seconds are
    // still one minute and 91 are two, while 59 minutes already make an hour and 23 hours a day. A
    // time in the future counts as now.
    const std::pair<double, const char *> cases[]{
        {-100, "A few moments ago"}, {29, "A few moments ago"}, {30, "1 minute ago"},  {90, "1 minute ago"},
        {91, "2 minutes ago"},       {3539, "59 minutes ago"},  {3540, "1 hour ago"},  {5400, "1 hour ago"},
        {5401, "2 hours ago"},       {82'799, "23 hours ago"},  {82'800, "1 day ago"}, {129'599, "1 day ago"},
        {129'600, "2 days ago"},     {216'000, "3 days ago"},
    };
    for (const auto &[seconds, words] : cases)
        EXPECT_EQ(ChatElement::getDisplayedTimeFromTimestamp(game.now() - seconds), words) << seconds;
    // A timestamp of 0 stands for no time at all and is not taken for 1970.
    EXPECT_EQ(ChatElement::getDisplayedTimeFromTimestamp(0, "Cadenzo"), "From Cadenzo, A few moments ago");
}

TEST(ChatScreenTest, whatTheWheelPromisesIsAskedFor) {
    Chat game;
    game.open();
    // Taking the events also empties them, so the counts below hold only what came since.
    game.events();
    game.say("2", "The first message of all", 1);
    game.screens->updateChatScreen(game.messages, true, true);
    // One message does not fill the screen, so nobody can scroll to ask for more; the screen has
    // to ask by itself, and only once for the same messages.
    EXPECT_EQ(game.events().count("See More Messages"), 1);
    game.screens->updateChatScreen(game.messages, true, false); // there was no answer
    EXPECT_EQ(game.events().count("See More Messages"), 0);
}

TEST(ChatScreenTest, aTextComesBackOnlyWhereThePlayerSeesIt) {
    for (const char *state : {"OK", "OpponentBlocked"}) {
        Chat game;
        game.maya->chatStatus = ChatStatus(QJsonObject{{"state", state}});
        game.open();
        // Comparing with a QByteArray compares the letters; two plain pointers would be compared
        // by address.
        const bool canWrite = state == QByteArray("OK");
        if (canWrite) {
            game.tap(*game.text("Stats"));
            // While the statistics hide the messages, the text is refused. The same call succeeds
            // once the messages show again.
            EXPECT_FALSE(game.screens->undoLastMessage("Hm", {}, true));
            game.tap(*game.text("Messages"));
        }
        EXPECT_EQ(game.screens->undoLastMessage("Hm", {}, true), canWrite);
        EXPECT_EQ(game.says("Hm"), canWrite);
    }
}

TEST(ChatScreenTest, timeGoesOnWhileTheChatShows) {
    Chat game;
    game.say("7", "Hm", 10, {{"appData", Chat::quiz("secondPlayerTurn", 9, 0, "Noir")}});
    game.say("2", "Hello", 5);
    game.open();
    EXPECT_TRUE(game.says("A few moments ago"));
    // The messages are then 130 and 125 seconds old, and both round to two minutes.
    game.wait(120'000);
    EXPECT_FALSE(game.says("A few moments ago"));
    EXPECT_TRUE(game.says("2 minutes ago"));
    game.savePicture("Chat-two-minutes-later");
}

TEST(ChatScreenTest, whatIsTooLongShowsItsBeginning) {
    Chat game;
    game.maya->shortName = QString(100'000, 'M');
    game.say("2", QString(100'000, 'o'), 90);
    game.say("2", QString("line\n").repeated(3000), 80);
    game.say("2", QString(100'000, '<'), 70, {{"fromApp", "Vastora"}});
    game.say("7", "And still we talk", 60, {{"appData", Chat::quiz("completed", 9, 4, QString(100'000, 'P'))}});
    QElapsedTimer timer;
    // Measures real time and not that of the stage, from the opening to the first scrolling.
    timer.start();
    game.open();
    game.touches.wheel({300, 500}, {0, -20});
    game.tick(4);
    EXPECT_LT(timer.elapsed(), 5000);
    game.savePicture("Chat-too-long");
    // Back down to the end, where the short message must still be found after all the long ones.
    game.touches.wheel({300, 500}, {0, 30});
    game.tick(30);
    EXPECT_TRUE(game.text("Me: And still we talk"));
}

TEST(ChatScreenTest, aLongMessageFromAnotherAppCanBeReadToItsEnd) {
    Chat game;
    // Seventy lines and then 800 letters without a line break; "so on" stands at the very end and
    // is missing if anything is cut off.
    game.say("2", QString("What a film!\n").repeated(70) + QString("and ").repeated(200) + "so on", 60,
             {{"fromApp", "Vastora"}});
    game.open();
    EXPECT_EQ(GameStage::textsIn(game.stage.root).filter("so on").size(), 1);
}

TEST(ChatScreenTest, aCardTellsFromThePlayersSideHowTheQuizWent) {
    const struct {
        const char *sender, *state;
        int senderScore, opponentScore;
        // The scores are the sender's and the opponent's, so with sender 2 and 9 to 4 the player
        // has the 4 and has lost. A draw does not count as beaten.
        const char *title, *mine;
    } cases[]{
        {"7", "completed", 9, 4, "You beat Maya L at Noir", "9"},
        {"2", "completed", 9, 4, "You couldn't beat Maya L at Noir", "4"},
        {"7", "completed", 5, 5, "You couldn't beat Maya L at Noir", "5"},
        {"7", "secondPlayerTurn", 9, 0, "You challenged Maya L to Noir", ""},
        {"2", "secondPlayerTurn", 9, 0, "Maya L challenged you to Noir", ""},
    };
    for (const auto &each : cases) {
        Chat game;
        game.say(each.sender, "Ha!", 60,
                 {{"appData", Chat::quiz(each.state, each.senderScore, each.opponentScore, "Noir")}});
        game.open();
        EXPECT_TRUE(game.text(each.title)) << each.title;
        // While the quiz is still open the table has no score, and none is looked up.
        const QString score = *each.mine ? game.said("userScore") : QString();
        EXPECT_EQ(score, each.mine);
    }
}

TEST(ChatScreenTest, showsWhatOtherAppsHaveSentAsFarAsItCan) {
    const QJsonObject fromMessenger{{"fromApp", "Vastora"}};
    const auto words = [&](bool isMessengerOut) {
        Chat game;
        GameConstants::instance().isParlezoOut = isMessengerOut;
        game.say("2", "Hi <s \"laugh :-D\"/>, <b>you</b> <s \"odd &lt;3\"/>!", 60, fromMessenger);
        game.say("7", QJsonObject{{"id", "1"}}, 50, {{"type", "json/sticker"}, {"fromApp", "Vastora"}});
        // Joining a group is an event that the chat shows in neither case; no line of the expected
        // words belongs to it.
        game.say("2", QJsonObject{{"type", "JOIN_GROUP"}}, 40, {{"type", "json/chatEvent"}, {"fromApp", "Vastora"}});
        game.say("2", QJsonObject{{"id", "1"}}, 30, {{"type", "json/sharedSong"}, {"fromApp", "Cadenzo"}});
        game.open();
        QStringList said;
        for (const QString &text : GameStage::textsIn(game.stage.root))
            if (text.contains("Hi ") || text.contains(" in ") || text.startsWith("From") || text.startsWith("Open"))
                said << text.simplified();
        return said.join(" | ").toStdString();
    };
    // With the flag the smileys are left out, and what cannot be shown is named, with a button to
    // open its app. Tags such as <b> are not obeyed but shown as they are.
    EXPECT_EQ(words(true), "Maya L: Hi , <b>you</b> ! | From Parlezo, 1 minute ago | "
                           "You sent a sticker in Parlezo | Open Parlezo | From Parlezo, 1 minute ago | "
                           "Maya L shared a song in Cadenzo | Open Cadenzo | From Cadenzo, 1 minute ago");
    // Without the flag a smiley is written as its letters, with &lt; turned back into its sign,
    // and the sticker and the song leave no line at all.
    EXPECT_EQ(words(false), "Maya L: Hi :-D, <b>you</b> <3!");
}
