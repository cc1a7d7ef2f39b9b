/*
 * Builds a player from a server answer and checks how later answers change it, what its file
 * keeps, which displays hear of its values and which region the shop uses. Each test gets its own
 * temporary folder, which the world receives as its path, so a stored player cannot leak into the
 * next test. Loading the player in the fixture writes no file yet, which the test of the rejected
 * answer relies on.
 */
#include "logic/GameUser.h"

#include "logic/values/PlayerNumbers.h"
#include "platform/device/DeviceFacts.h"
#include "support/json.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

struct GameUserTest : testing::Test {
    // The order of these members matters: the folder must exist before the world takes its path,
    // and the world must outlive the user that is declared after it.
    QTemporaryDir folder;
    World world{Clock::Mode::ByHand, folder.path()};
    LogLines logged;
    GameUser user;

    GameUserTest() {
        user.createFromObject(json(R"({
            "id": 7, "login": "ann", "email": "ann@x.org", "token": "secret", "cash": 120, "powerups": "3",
            "playlists": [{"playlistId": "80s"}, {"playlistId": "noir"}], "created": 1700000000.5,
            "soundsFX": false, "shouldRemainOffline": true, "flags": {"StartTutorial": 0}, "cents": 99})"));
    }
};

} // namespace

TEST_F(GameUserTest, anAnswerChangesWhatItHolds) {
    EXPECT_EQ(user.id, "7");
    EXPECT_EQ(user.powerups(), 3);
    EXPECT_FALSE(user.userOnlineStatusShown);
    // Missing values are not treated alike: without "cash" the 120 coins become 0, but without
    // "soundsFX" the setting stays false. The "playlists" value is an empty object instead of an
    // array and leaves the two genres in place.
    user.updateWithObject(json(R"({"id": 7, "login": "bea", "email": "ann@x.org", "playlists": {}, "powerups": 1})"));
    EXPECT_EQ(user.login, "bea");
    EXPECT_FALSE(user.soundsFX);
    EXPECT_EQ(user.getGenres().size(), 2);
    EXPECT_EQ(user.cash(), 0) << "the server leaves out coins of which there are none";
    EXPECT_EQ(user.powerups(), 1);
}

TEST_F(GameUserTest, anAnswerWithoutAPlayerChangesNothing) {
    // Without an email the whole answer is refused, even though it has an id and a login, and
    // nothing is stored.
    user.updateWithObject(json(R"({"id": 8, "login": "bea"})"));
    EXPECT_EQ(user.id, "7");
    EXPECT_EQ(user.cash(), 120);
    EXPECT_EQ(LogLines::lines.join('\n'), "[Error] - CreateUser - No user email found");
    EXPECT_FALSE(GameUser::getStoredUser());
}

TEST_F(GameUserTest, comesBackFromItsFileWithoutWhatTheServerAloneKnows) {
    // This number needs more than 32 bits, so the test also shows that it is not cut short on its
    // way through the file.
    constexpr qint64 TODAY = 1'750'000'000'000;
    user.lastDailyRequestSuggestedCadenzoFriends = TODAY;
    user.tutorialTurnCount = 3;
    user.setQuizProgressWith("9", {QJsonObject{{"answer", 2}}});
    const auto stored = GameUser::getStoredUser();
    ASSERT_TRUE(stored);
    EXPECT_EQ(stored->login, "ann");
    EXPECT_EQ(stored->creationTimestamp, 1700000000.5);
    EXPECT_EQ(stored->lastDailyRequestSuggestedCadenzoFriends, TODAY);
    EXPECT_EQ(stored->getQuizProgressWith("9"), user.getQuizProgressWith("9"));
    EXPECT_TRUE(stored->flags.contains("StartTutorial"));
    EXPECT_EQ(stored->tutorialTurnCount, 3) << "or the home list would greet a beginner";
    EXPECT_TRUE(stored->language.isEmpty());
    EXPECT_FALSE(stored->soundsFX);
    // Coins and genres are not read back from the file: the 120 coins and two playlists of the
    // fixture return as 0 and none.
    EXPECT_EQ(stored->cash(), 0);
    EXPECT_TRUE(stored->getGenres().empty());

    GameUser::removeLocally();
    EXPECT_FALSE(GameUser::getStoredUser());
}

TEST_F(GameUserTest, displaysFollowItsValues) {
    QList<int> shown;
    Context display;
    PowerUpUIManager::show(display, [&](int count) { shown << count; });
    user.setPowerups(3);
    EXPECT_TRUE(user.usePowerUp());
    user.setPowerups(0);
    EXPECT_FALSE(user.usePowerUp());
    // The 3 is shown once although the player already held 3 before setPowerups(3). usePowerUp()
    // takes one and tells of the 2; at 0 it returns false and tells nothing.
    EXPECT_EQ(shown, QList({3, 2, 0}));
    user.addGenre(std::make_shared<Genre>(json(R"({"playlistId": "space"})")));
    EXPECT_EQ(GenreCountUIManager::get(), 3);
    EXPECT_TRUE(user.isOwningGenreId("space"));
}

TEST_F(GameUserTest, theShopShowsTheRegionOfTheDevice) {
    // A locale is either kept or replaced by an English one: es-AR and nb-NO stay, while pt-PT
    // becomes en-GB and fr-CA becomes en-US.
    const std::pair<const char *, const char *> cases[]{
        {"pt-PT", "en-GB"}, {"es-AR", "es-AR"}, {"fr-CA", "en-US"}, {"nb-NO", "nb-NO"}};
    for (const auto &[locale, region] : cases) {
        DeviceFacts::instance().locale = QLocale(locale);
        EXPECT_EQ(GameUser::getUserCurrentRegion(), region) << locale;
    }
}
