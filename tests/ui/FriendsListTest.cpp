#include "ui/screens/friends/FriendsListScreen.h"

#include "PlayerOnStage.h"

#include <gtest/gtest.h>

namespace {

struct FriendsList : testing::Test {
    PlayerOnStage game;
    FriendList friends = emptyList<Friend>();

    // Who has a last name, plays.
    Friend &know(const QString &firstName, const QString &lastName = " ", double minutesAgo = 0) {
        Friend &person = *friends->emplace_back(std::make_shared<Friend>());
        person.firstName = firstName;
        person.lastName = lastName;
        if (minutesAgo > 0)
            person.lastConnection = double(World::current().clock.wallTime()) / 1000 - minutesAgo * 60;
        return person;
    }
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
    EXPECT_EQ(lines(playingFriends(friends)),
              QStringList({"-Play now", "Eve", "Bob", "Ann", "-Your turn!", "Cid", "-Their turn", "Dora"}));

    game.screens->stackScreen<FriendsListScreen>(friends);
    game.tap("inviteButton");
    game.tick(2);
    game.savePicture("FriendsListPlaying");
    for (const char *time : {"5 minutes ago", "1 minute ago", "2 days ago"})
        EXPECT_TRUE(game.says(time)) << time;
}

TEST_F(FriendsList, aFingerOnALetterGoesThere) {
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
}
