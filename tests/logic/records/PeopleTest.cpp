/*
 * Checks how people are read from loose JSON: friends merged from two sources, the place of an
 * opponent, and a profile with its opponents, playlists, likes and description. A Friend is filled
 * in steps and keeps what it learned earlier. A ProfileDetails is built from one object and the
 * player's own id, then altered through its update calls.
 */
#include "logic/managers/ITrackerManager.h"
#include "logic/records/Friend.h"
#include "logic/records/ProfileDetails.h"
#include "logic/records/PvPStatus.h"
#include "platform/World.h"
#include "support/json.h"

#include <gtest/gtest.h>

TEST(FriendTest, namesComeFromWhoeverHasThem) {
    const struct {
        const char *facebook, *platform, *fullName;
        bool startsEnglish;
    } cases[]{
        {R"({"first_name": "bea", "last_name": "Doe"})", R"({"firstName": "Ann", "username": "ann"})", "Bea Doe", true},
        {R"({"first_name": "élodie"})", nullptr, "Élodie  ", false},
        {R"({"last_name": null})", nullptr, "  ", false},
        {nullptr, R"({"username": "ann"})", "ann  ", false},
        {nullptr, R"({"username": "ann", "firstName": "Ann", "lastName": "Roe"})", "Ann Roe", true},
        {nullptr, R"({"username": "ann", "firstName": ""})", "ann  ", false},
        {R"({"first_name": null})", R"({"firstName": "Ann", "lastName": "Roe"})", "Ann Roe", true},
        {R"({"last_name": "Day"})", R"({"firstName": "Ann", "lastName": "Roe"})", "Ann Day", true},
        {R"({"last_name": "Day"})", R"({"username": "ann", "lastName": "Roe"})", "ann Roe", false},
    };
    // A full name is first name, space, last name, and a missing last name is itself a space,
    // hence the two blanks after ann. Facebook's names win and the second source fills the gaps:
    // Ann Day. If that source has no first name either, its username steps in together with its
    // own last name: ann Roe. Neither a small a nor an É counts as an English start.
    for (const auto &each : cases) {
        Friend person;
        if (each.facebook)
            person.fillWithFbData(json(each.facebook), true);
        if (each.platform)
            person.fillWithLumoSdkData(json(each.platform));
        EXPECT_EQ(person.getFullName(), each.fullName);
        EXPECT_EQ(person.startWithEnglishLetter(), each.startsEnglish) << each.fullName;
    }
}

TEST(FriendTest, theLatestConnectionToAnyAppCounts) {
    Friend person;
    person.fillWithLumoSdkData(
        json(R"({"lastConnection": {"a": "14", "b": 15, "c": "never"}, "appIds": ["Cadenzo"]})"));
    // Numbers and numeric text both count, and the greatest wins, so the 13 of the second answer
    // does not lower 15.
    EXPECT_EQ(person.lastConnection, 15);
    EXPECT_FALSE(person.isPlaying);
    person.fillWithLumoSdkData(json(R"({"lastConnection": {"a": 13}, "appIds": ["Trivella"]})"));
    EXPECT_EQ(person.lastConnection, 15);
    EXPECT_TRUE(person.isPlaying);
}

TEST(FriendTest, longNamesAreShortened) {
    const struct {
        const char *first, *last, *shown;
    } cases[]{
        {"Ann", "Roe", "Ann Roe"},
        {"Christopher", "Johnson", "Christopher J."},
        {"Christopher-John", " ", "Christopher-John"},
        {"Christopher-Johny", "Roe", "Christopher-Jo..."},
        {"Christopher", "😀hnson", "Christopher 😀."}, // an emoji stays whole
        {"Christopher-J😀hn", "Roe", "Christopher-J..."},
    };
    // A name that is too long first loses all but the initial of its last name. A first name of 16
    // UTF-16 units still fits; one of 17 is cut to 14 plus dots. An emoji takes two units, so a
    // cut that would halve it falls back to 13.
    for (const auto &[first, last, shown] : cases)
        EXPECT_EQ(Friend::getFbName(first, last), shown);
}

TEST(OpponentDetailsTest, thePlaceIsNamedAsFarAsItIsKnown) {
    const struct {
        const char *city, *region, *country, *location;
    } cases[]{
        {"Austin", "TX", "US", "Austin, TX, US"},
        {"Lyon", "ARA", "FR", "Lyon, FR"},
        {"null", "TX", "US", "TX, US"},
        {"?", "ZZ", "US", "US"},
        {"", "ZZ", "ZZ", ""},
    };
    // The words null and ?, like the code ZZ, mean that a part is unknown, and it is dropped. The
    // region is shown for US but not for FR.
    for (const auto &[city, region, country, location] : cases)
        EXPECT_EQ(OpponentDetails::computeLocation(city, region, country), location);
}

TEST(ProfileDetailsTest, looseMembersAreRead) {
    ProfileDetails profile(json(R"({"id": 42, "musicCompatibility": 130.2, "acceptanceRate": 0.8,
        "location": {"city": "Lyon", "country": "FR"}, "onlineStatus": {"isOnline": 1, "lastOnline": 4000000000},
        "opponents": [{"id": 7}, {"id": "8", "musicCompatibility": 99.5, "city": "ZZ"}],
        "sentPlaylists": {"3": 5, "4": "6"}, "playlists": [{"playlistId": 4, "level": 1}, {"playlistId": 9, "level": 7}],
        "achievements": [{"completed": true}, {"completed": false}, {}]})"),
                           "7");
    // Compatibility is rounded and capped: 130.2 gives 100, as does the 99.5 of the opponent
    // below.
    EXPECT_EQ(profile.musicCompatibility, 100);
    EXPECT_EQ(profile.getAcceptanceRate(), ProfileDetails::LOW_ACCEPTANCE_RATE);
    EXPECT_TRUE(profile.getHasHighAcceptanceRate());
    EXPECT_EQ(profile.location, "Lyon, FR");
    EXPECT_EQ(profile.lastOnline, 4'000'000'000);
    EXPECT_TRUE(profile.canBeChallenged);
    EXPECT_EQ(profile.getAchievementsEarned(), 1);
    // The id 7 arrives as a number and must still match the text id of the player.
    ASSERT_EQ(profile.opponents.size(), 1u) << "the player is left out";
    EXPECT_EQ(profile.opponents[0]->musicCompatibility, 100);
    EXPECT_TRUE(profile.opponents[0]->city.isEmpty());
    ASSERT_EQ(profile.playlists.size(), 2u);
    // Sent counts are looked up by playlist id: 4 finds the text "6", 9 finds nothing and gets 0.
    EXPECT_EQ(profile.playlists[0]->sentNumber, 6);
    EXPECT_EQ(profile.playlists[1]->sentNumber, 0);
    EXPECT_EQ(profile.getBestPlaylistInCommon().at(0)->id, "9");

    ProfileDetails empty({}, "7");
    EXPECT_TRUE(empty.getBestPlaylistInCommon().empty());
    EXPECT_TRUE(empty.canBeChallenged);
}

TEST(ProfileDetailsTest, theAnalyticsHearOfANewDescription) {
    struct Tracker final : ITrackerManager {
        QStringList events;
        void logEvent(const QString &name, const QJsonObject &) override { events << name; }
    } tracker;
    ProfileDetails profile(json(R"({"description": "Cinema owner"})"), "7");
    // The first call repeats the text already held and the third repeats the second, so one event
    // is left of three calls.
    for (const char *const words : {"Cinema owner", "Retired", "Retired"})
        profile.setDescription(words, tracker);
    EXPECT_EQ(profile.getDescription(), "Retired");
    EXPECT_EQ(tracker.events, QStringList("Change Profile Description"));
}

TEST(ProfileDetailsTest, aLikedMovieComesOnceAndAnUnlikedOneLeaves) {
    ProfileDetails profile({}, "7");
    for (const QString id : {"m1", "m2", "m2"})
        profile.updateWithLike(std::make_shared<Movie>(QJsonObject{{"id", id}}));
    EXPECT_EQ(profile.numberOfLikes, 2);
    // Removing m1 takes the count from 2 to 1; m3 was not liked, so it must not lower it further.
    profile.updateWithUnLike("m1");
    profile.updateWithUnLike("m3");
    EXPECT_EQ(profile.numberOfLikes, 1);
    ASSERT_EQ(profile.likes.size(), 1u);
    EXPECT_EQ(profile.likes[0]->getBackEndLikeId(), "m2");
}
