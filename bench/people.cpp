/*
 * Measures lists of friends, opponents and films at two lengths and two window sizes. Each round
 * signs in anew, makes the records, opens the list and then drags it. The functions that show a
 * list share one signature, so that a table can hold them, and they find the game through
 * Game::instance(), so the SignedInGame has to be there first.
 */
#include "people.h"

#include "logic/records/Friend.h"
#include "logic/records/ProfileDetails.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/screens/IProfileScreens.h"
#include "SignedInGame.h"

#include <cstdio>

namespace {

// Spreads the initials over the alphabet for i from 0 to 4999: 193 * 26 / 5000 is 1 and gives B,
// 4999 gives Z. In a list of 50 all names begin with A. From 5000 on the initial would leave the
// alphabet.
QString nameOf(int i) {
    return QChar('A' + i * 26 / 5000) + QString("nn Number %1").arg(i);
}

void showFriends(int count) {
    const auto friends = emptyList<Friend>();
    for (int i = 0; i < count; ++i) {
        Friend &person = *friends->emplace_back(std::make_shared<Friend>());
        person.firstName = nameOf(i);
        person.opponentId = QString::number(i);
    }
    Game::instance().session.friendsArray = friends;
    Game::instance().peopleScreens.showFriendListScreen();
}

std::shared_ptr<ProfileDetails> profileWith(const char *key, int count) {
    QJsonArray entries;
    // 7 shares no factor with 50 or 5000, so i * 7 % count meets each number once, but out of
    // order: of 50 entries, number 7 gets name 49 and number 8 gets name 6. The list thus arrives
    // unsorted.
    for (int i = 0; i < count; ++i)
        entries << QJsonObject{{"id", QString::number(i)}, {"name", nameOf(i * 7 % count)}};
    return std::make_shared<ProfileDetails>(JsonReader(QJsonObject{{"id", "2"}, {key, entries}}), "7");
}

void showOpponents(int count) {
    Game::instance().profileScreens.showCurrentOpponentsScreen(profileWith("opponents", count));
}

// All of them have come, page by page.
void showLikes(int count) {
    constexpr int ON_PAGE = 20;
    const auto profile = profileWith("likes", count);
    for (int from = 0; from < count; from += ON_PAGE) {
        QJsonArray page;
        // The last page may be short, but the lengths in use, 50 and 5000, give 20, 20 and 10, or
        // 250 full pages.
        for (int i = from; i < std::min(from + ON_PAGE, count); ++i)
            page << QJsonObject{{"id", QString::number(i)}, {"title", nameOf(i * 7 % count)}};
        profile->updateWithSongData(JsonReader(QJsonObject{{"data", page}}));
    }
    Game::instance().profileScreens.showLikedSongScreen(profile);
}

} // namespace

void measurePeople() {
    const std::pair<const char *, void (*)(int)> lists[] = {
        {"friends", showFriends}, {"opponents", showOpponents}, {"films", showLikes}};
    for (const QSize size : {QSize(640, 960), QSize(1536, 2048)})
        for (const auto &[name, show] : lists)
            for (const int count : {50, 5000}) {
                SignedInGame run(size);
                // The records are made within this call too, so their cost belongs to the opening.
                const double opening = run.timeToShow([&, show = show] { show(count); });
                std::printf("%s %d %dx%d opens in %.0f ms, scrolls at %.1f\n", name, count, size.width(), size.height(),
                            opening, copiesPerDraggedFrame(run.stage, -17));
            }
}
