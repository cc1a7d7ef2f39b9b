/*
 * Checks how friends are grouped under headings, and how the screens made of them answer to a
 * finger. The fixture's tests fill one shared list through know(), then either compare the
 * entries, flattened by lines(), or stack the screen on that list and touch it. Friends are added
 * before the entries are built or the screen is stacked. The contacts test brings a stage of its
 * own, with an installed app, and walks through the page and its explanation.
 */
#include "ui/screens/friends/FriendsListScreen.h"

#include "PlayerOnStage.h"
#include "support/InstalledApps.h"

#include <gtest/gtest.h>

namespace {

struct FriendsList : testing::Test {
    PlayerOnStage game;
    FriendList friends = emptyList<Friend>();

    // Who has a last name, plays.
    Friend &know(const QString &firstName, const QString &lastName = " ", double minutesAgo = 0) {
        // The list holds shared pointers, so the returned reference stays good while further
        // friends make the list grow.
        Friend &person = *friends->emplace_back(std::make_shared<Friend>());
        person.firstName = firstName;
        person.lastName = lastName;
        // The wall clock counts milliseconds, lastConnection seconds: 5 minutes ago is the time /
        // 1000 - 300. With zero the field is left alone.
        if (minutesAgo > 0)
            person.lastConnection = double(World::current().clock.wallTime()) / 1000 - minutesAgo * 60;
        return person;
    }
    // An entry without a person is a heading and gets a '-', so one comparison covers both
    // grouping and order.
    static QStringList lines(const FriendEntries &entries) {
        QStringList lines;
        for (const FriendEntry &entry : entries)
            lines << (entry.person ? entry.person->firstName : '-' + entry.title);
        return lines;
    }
};

} // namespace

TEST_F(FriendsList, standUnderTheirFirstLetters) {
    for (const char *name : {"Anna", "bo", "Bob", "Dan", "Émile", "Zoe"})
        know(name);
    const FriendAlphabet all(friends);
    EXPECT_EQ(lines(all.entries), QStringList({"-A", "Anna", "-B", "bo", "Bob", "-D", "Dan", "-#", "Émile", "Zoe"}));
    // A place is the index of the heading among the entries. A letter without friends gets that of
    // the next heading: C has none, so it points to 5, where "-D" stands.
    for (const auto &[letter, place] : {std::pair('A', 0), {'B', 2}, {'C', 5}, {'D', 5}, {'E', 7}, {'#', 7}})
        EXPECT_EQ(all.sections.at(QChar(letter)), place) << letter;
    EXPECT_TRUE(FriendAlphabet(emptyList<Friend>()).entries.empty());
}

TEST_F(FriendsList, whoPlaysStandsByWhoseTurnItIs) {
    know("Ann", " ", 90);
    know("Bob", " ", 5);
    know("Cid", " ", 1).isPlayingAgainstUser = true;
    Friend &dora = know("Dora", " ", 3000);
    dora.isPlayingAgainstUser = dora.isWaitingForHisTurn = true;
    know("Eve").isPlaying = true;
    know("Fay");
    // The latest comes first under "Play now": Eve is playing, Bob left 5 minutes ago, Ann 90. Fay
    // has neither a game nor a last connection and is left out.
    EXPECT_EQ(lines(playingFriends(friends)),
              QStringList({"-Play now", "Eve", "Bob", "Ann", "-Your turn!", "Cid", "-Their turn", "Dora"}));

    game.screens->stackScreen<FriendsListScreen>(friends);
    game.tap("inviteButton");
    game.tick(2);
    game.savePicture("FriendsListPlaying");
    // Dora's 3000 minutes are 50 hours, hence "2 days ago".
    for (const char *time : {"5 minutes ago", "1 minute ago", "2 days ago"})
        EXPECT_TRUE(game.says(time)) << time;
}

TEST_F(FriendsList, aFingerOnALetterGoesThere) {
    // Three friends for each letter put 48 ahead of the first one under Q.
    for (char letter = 'A'; letter <= 'Z'; ++letter)
        for (const char *rest : {"da", "lo", "ri"})
            know(letter + QString(rest), "Lind");
    game.screens->stackScreen<FriendsListScreen>(friends);
    game.tick(2);
    game.savePicture("FriendsList");
    game.tap(*game.text("Q"));
    game.tick(2);
    const QRectF place = game.text("Qda Lind")->bounds(game.stage.root.get());
    EXPECT_GT(place.top(), 170);
    EXPECT_LT(place.bottom(), 330) << "first of the list";

    const auto isTapped = [this](double x) { // which clicks
        const auto before = game.sounds.names.size();
        game.touches.press({x, 400});
        game.touches.release({x, 400});
        return game.sounds.names.size() > before;
    };
    EXPECT_FALSE(isTapped(638)) << "a finger that misses a letter challenges nobody";
    // The same height further left does click, so the silence at 638 comes from the place and not
    // from a missing sound.
    EXPECT_TRUE(isTapped(300));
}

TEST(Contacts, tellWhereTheyComeFrom) {
    PlayerOnStage game({640, 960}, {}, InstalledApps::addTo);
    InstalledApps::instance().schemes << "parlezo";
    game.hub->session.lumoContacts.push_back(json(R"({"userId": "9", "firstName": "Zoe"})"));
    game.screens->showLumoFriendsListScreen();
    game.tap("inviteButton");
    game.tick();
    game.tap(*game.text("Invite friends"));
    EXPECT_TRUE(game.says("Zoe")) << "back to those who could play";

    game.tap("lumoQuestion");
    game.tick(2);
    game.savePicture("ContactsExplained");
    const QString messenger = game.said("getItNowButton.textfield");
    for (const bool isMusicQuiz : {true, false, true}) { // whichever way the pages turn
        game.drag({isMusicQuiz ? 500. : 100., 300}, {300, 300}, 3);
        game.wait(2000);
        EXPECT_EQ(game.said("getItNowButton.textfield") == messenger, !isMusicQuiz);
        EXPECT_EQ(game.find("storeBtn")->isShown(), isMusicQuiz) << "the messenger is there already";
    }
    game.savePicture("ContactsMusicQuiz");
    const QString musicQuiz = game.said("getItNowButton.textfield");
    // The second tap on the question closes the explanation, and the third opens it on the page
    // that was left.
    game.tap("lumoQuestion");
    EXPECT_FALSE(game.says(musicQuiz));
    game.wait(1000);
    game.tap("lumoQuestion");
    EXPECT_TRUE(game.says(musicQuiz));
    game.touches.press({320, 940});
    game.touches.release({320, 940});
    EXPECT_FALSE(game.says(musicQuiz)) << "a tap beside it closes it, too";
    // Nothing has emptied the events before, so this is the whole test: opened twice, told once.
    EXPECT_EQ(game.events(), QStringList("Show lumoFriends explanation tooltip"));
}
