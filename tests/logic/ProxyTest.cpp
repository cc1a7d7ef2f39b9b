/*
 * Checks three stores of server data: a watched value that tells its listeners of changes, a
 * configuration that hands out starter messages in turn, and a store of profiles that expire and
 * are cleared out. The clock of the profile tests moves only when it is advanced, so the limits
 * can be tested to the millisecond.
 */
#include "logic/proxy/ProfileProxy.h"
#include "logic/proxy/UserConfig.h"
#include "logic/proxy/Watched.h"
#include "platform/World.h"
#include "support/json.h"

#include <gtest/gtest.h>

namespace {

QString starters(const UserConfig &config) {
    QStringList ids;
    for (const PresetMessage &message : config.getStarterMessages())
        ids << message.id;
    return ids.join(' ');
}

// The opponents go into the JSON without quotes, so they must be a complete array.
std::shared_ptr<ProfileDetails> profile(const QString &id, const QString &opponents = "[]") {
    return std::make_shared<ProfileDetails>(json(QString(R"({"id": "%1", "opponents": %2})").arg(id, opponents)), "7");
}

} // namespace

TEST(WatchedTest, tellsOfEachNewValueUntilItsStoreIsReplaced) {
    struct Store {
        Watched<std::shared_ptr<int>> number;
    } store;
    QStringList seen;
    // The listener is called at once with the present value, which is why "none" comes first.
    store.number.onUpdate([&](const std::shared_ptr<int> &now) { seen << (now ? QString::number(*now) : "none"); });
    store.number = std::make_shared<int>(1);
    *store.number = 2;
    // Writing through the pointer is not an assignment to the watched value, so this change has to
    // be announced by hand.
    store.number.triggerUpdate();
    // Replacing the whole store drops its listeners: neither the replacement nor the 3 set
    // afterwards is seen.
    store = {};
    store.number = std::make_shared<int>(3);
    EXPECT_EQ(seen.join(' '), "none 1 2");
}

TEST(UserConfigTest, offersThreeStartersAtATimeInTurn) {
    UserConfig config;
    // Moving on while there are no messages must not shift the start: the first three are still 1
    // 2 3 below.
    config.updateStarterCounter();
    EXPECT_EQ(starters(config), "");
    config.ingest(json(R"({"starterMessages": [{"id": 1}, {"id": 2}, {"id": 3}, {"id": 4}, {"id": 5}]})"));
    EXPECT_EQ(starters(config), "1 2 3");
    config.updateStarterCounter();
    config.ingest(json(R"({"newPlaylistIds": ["noir"]})"));
    // Each step moves on by three and wraps around: after 1 2 3 come 4, 5 and then 1 again. An
    // answer without starter messages keeps the old ones and the position.
    EXPECT_EQ(starters(config), "4 5 1");
    EXPECT_EQ(config.newPlaylistsIds, QStringList("noir"));
    config.ingest(json(R"({"starterMessages": [{"id": 6}, {"id": 7}]})"));
    // With fewer than three messages each is offered once, and none is repeated to fill the third
    // place.
    EXPECT_EQ(starters(config), "6 7");
}

TEST(ProfileProxyTest, profilesAreGoodForHalfAnHour) {
    World world(Clock::Mode::ByHand, {});
    ProfileProxy profiles;
    profiles.setProfileDetails(profile("8"));
    // Half an hour is 1,800,000 ms; this stops one short of it, and the next advance reaches it
    // exactly.
    world.clock.advance(1'799'999);
    EXPECT_TRUE(profiles.getProfileDetails("8"));
    world.clock.advance(1);
    EXPECT_FALSE(profiles.getProfileDetails("8"));
}

TEST(ProfileProxyTest, makesRoomOnlyBeforeAFetch) {
    World world(Clock::Mode::ByHand, {});
    ProfileProxy profiles;
    for (int id = 0; id < 50; ++id)
        profiles.setProfileDetails(profile(QString::number(id)));
    // Passing true marks a read that comes before a fetch. With 50 profiles "0" survives it; the
    // 51st alone removes nothing, as the plain read shows, but the next read with true no longer
    // finds "0".
    EXPECT_TRUE(profiles.getProfileDetails("0", true));
    profiles.setProfileDetails(profile("50"));
    EXPECT_TRUE(profiles.getProfileDetails("0"));
    EXPECT_FALSE(profiles.getProfileDetails("0", true));
}

TEST(ProfileProxyTest, theOpponentsOfAProfileAreKnownTogether) {
    World world(Clock::Mode::ByHand, {});
    ProfileProxy profiles;
    const auto ann = profile("8", R"([{"id": "1"}, {"id": "2"}])");
    ASSERT_EQ(ann->opponents.size(), 2);
    profiles.setOpponentProfileDetailsList(json(R"({"1": {"location": "Lyon"}})"));
    EXPECT_FALSE(profiles.getOpponentProfileDetailsList(*ann));
    // An empty object is enough to count as known. Until both opponents have an entry, the list is
    // withheld as a whole.
    profiles.setOpponentProfileDetailsList(json(R"({"2": {}})"));
    const auto known = profiles.getOpponentProfileDetailsList(*ann);
    ASSERT_TRUE(known);
    EXPECT_EQ(known->at("1").text("location"), "Lyon");
}
