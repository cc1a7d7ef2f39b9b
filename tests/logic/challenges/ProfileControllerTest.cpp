/*
 * Drives the profile controller against the test server and checks what reaches the screens and
 * how many requests that took. The fixture asks for player 101 and lets a second pass before a
 * test body runs, so pages().profile is already filled there. The controller's calls start
 * requests, and advancing the clock by hand lets the answers come. An answer queued with
 * server.next replaces the server's own for the next request to that path.
 */
#include "logic/controller/ProfileController.h"
#include "logic/challenges/SignedIn.h"
#include "logic/controller/ShareController.h"

namespace {

// What the pages of profiles get.
struct ProfilePages final : ScreenNames {
    Profile profile;
    std::map<QString, JsonReader> opponents;

    void updateProfileScreen(const Profile &details) override { profile = details; }
    void updateOpponentListScreen(const std::map<QString, JsonReader> &details) override { opponents = details; }
};

struct ProfileControllerTest : SignedIn {
    ProfileControllerTest()
        : SignedIn(std::make_shared<ProfilePages>()) {
        profiles().fetchProfileDetails({.profileId = "101"});
        world.clock.advance(1000);
    }
    ProfilePages &pages() { return static_cast<ProfilePages &>(*screens); }
    ProfileController &profiles() { return *game().profileController; }
};

} // namespace

TEST_F(ProfileControllerTest, tellsOfPlayersWhoHavePlayed) {
    ASSERT_TRUE(pages().profile);
    const ProfileDetails &maya = *pages().profile;
    EXPECT_EQ(maya.name, "Maya Lind");
    EXPECT_GT(maya.highScore, 0);
    EXPECT_FALSE(maya.playlists.empty());
    profiles().fetchOpponentDetailsProfile(pages().profile);
    world.clock.advance(1000);
    EXPECT_EQ(pages().opponents.size(), maya.opponents.size());
    EXPECT_TRUE(pages().opponents.contains(maya.opponents.front()->id));

    // Both are still known.
    profiles().fetchProfileDetails({.profileId = "101"});
    profiles().fetchOpponentDetailsProfile(pages().profile);
    world.clock.advance(1000);
    // Both were fetched twice but requested once: the count of 1 includes the fetch in the
    // constructor, so the second round was answered without the server.
    EXPECT_EQ(server.server.count("/game/user/profile/details/"), 1);
    EXPECT_EQ(server.server.count("/game/user/profile/opponent-details/"), 1);
}

TEST_F(ProfileControllerTest, fetchesLikesPageByPageToTheEnd) {
    const auto maya = pages().profile;
    const QString path = "/game/music/songs/details/";
    server.next(path, "lost");
    profiles().fetchAdditionalSongDetails(maya, ProfileDetails::PROFILE_LIKES_MODE);
    world.clock.advance(1000);
    EXPECT_FALSE(maya->isBeingUpdated);
    for (int i = 0; i < 2; ++i) // the second call comes while a page is under way
        profiles().fetchAdditionalSongDetails(maya, ProfileDetails::PROFILE_LIKES_MODE);
    world.clock.advance(1000);
    EXPECT_EQ(int(maya->likes.size()), maya->numberOfLikes);
    EXPECT_GT(maya->numberOfLikes, 0);
    // One call goes on from page to page by itself. The lost request, the likes and the empty page
    // make three, and the call made in between adds none.
    EXPECT_EQ(server.server.count(path), 3); // with the empty page at the end
}

TEST_F(ProfileControllerTest, aPageOfLikesThatComesAgainIsTheLast) {
    const auto maya = pages().profile;
    const QString path = "/game/music/songs/details/";
    const QJsonObject page{{"data", QJsonArray{QJsonObject{{"id", "12"}}}}};
    server.next(path, page);
    server.next(path, page);
    // Counted before the call, so + 2 means the two queued pages. The second brings film 12 again
    // and nothing new, which ends the list without an empty page.
    const int asked = int(server.server.count(path));
    profiles().fetchAdditionalSongDetails(maya, ProfileDetails::PROFILE_LIKES_MODE);
    world.clock.advance(1000);
    EXPECT_EQ(server.server.count(path), asked + 2);
    EXPECT_TRUE(maya->hasReachedSongListEnd);
}

TEST_F(ProfileControllerTest, aLikeShowsInTheOwnProfileAtOnce) {
    profiles().fetchProfileDetails({.profileId = user().id});
    world.clock.advance(1000);
    const auto movie = std::make_shared<Movie>(QJsonObject{{"id", "12"}});
    game().shareController->like(movie);
    // Pointers are compared, so the list must hold this very object, and hold it before any answer
    // comes: the clock has not moved since like().
    EXPECT_EQ(pages().profile->likes, std::vector<std::shared_ptr<const Movie>>{movie});
    game().shareController->unlike(movie);
    EXPECT_TRUE(pages().profile->likes.empty());
}

TEST_F(ProfileControllerTest, aRefusedProfileIsExplained) {
    server.next("/game/user/profile/details/", QJsonObject{{"error", "UnknownUser"}});
    profiles().fetchProfileDetails({.profileId = "102"});
    // Popups are recorded as title, colon, text. value(0) is empty when nothing was shown, so the
    // check then fails cleanly.
    EXPECT_EQ(shown().value(0).section(':', 0, 0), "Profile Screen");
}
