/*
 * Checks on a clock moved by hand that init() completes once the ids are there and fails when one
 * stays away too long, while an id that comes later is still kept.
 */
#include "lumosdk/bridges/DeviceIdProvider.h"

#include "platform/bridges/DeviceIdBridge.h"

#include <gtest/gtest.h>

namespace {

// Tells the id for advertising only after a while.
struct DeviceWithOneLateId final : DeviceIdBridge {
    void getIDFA(Answer answer) override {
        World::current().clock.after(6000, [answer] { answer("late"); });
    }
};

} // namespace

TEST(DeviceIdProviderTest, waitsForAllIdsButNotForEver) {
    {
        World world(Clock::Mode::ByHand, {});
        const DeviceIdProvider quick;
        world.clock.advance(10);
        EXPECT_TRUE(quick.init().isComplete()) << "they were there before anybody asked";
    }
    World world(Clock::Mode::ByHand, {});
    world.add<DeviceIdBridge, DeviceWithOneLateId>();
    const DeviceIdProvider slow;
    bool hasFailed = false;
    slow.init().onError([&] { hasFailed = true; });
    // 4900 ms lies before the limit, 5100 after it, and both before the 6000 of the late id.
    world.clock.advance(4900);
    EXPECT_FALSE(hasFailed);
    world.clock.advance(200);
    EXPECT_TRUE(hasFailed);
    EXPECT_EQ(slow.getID(), "simulator");
    world.clock.advance(1000);
    EXPECT_EQ(slow.getIDFA(), "late");
}
