/*
 * Checks the countdown of the tournament and the clock of the VIP status against a wall clock
 * moved by hand. A test builds a panel of named text fields, registers it with one of the clocks,
 * sets the end with initClock and lets seconds pass. shown() then joins what the visible fields
 * say. Both clocks are single instances, while the world and the screen belong to one test.
 */
#include "logic/GameConstants.h"
#include "logic/values/ClockUIManager.h"
#include "logic/values/VipTimeUIManager.h"
#include "platform/clips/ClipLibrary.h"
#include "platform/text/Text.h"
#include "support/LogLines.h"
#include "ui/widgets/registerCountdownUI.h"
#include "ui/widgets/vipStatus.h"

#include <gtest/gtest.h>

namespace {

constexpr qint64 NOW = 1'700'000'000, HOUR = 3600, DAY = 24 * HOUR;

struct Clocks : testing::Test {
    // The 400 milliseconds put the time between two whole seconds, where wrong rounding would
    // show.
    Clocks() { world.clock.setWallTime(NOW * 1000 + 400); }

    std::shared_ptr<Clip> panel(const QByteArrayList &fields) {
        auto clip = std::make_shared<Clip>();
        for (const QByteArray &name : fields) {
            const auto field = clip->addNew<Text>();
            field->name = name;
            field->setDefaultFormat({.font = "Bebas Neue"});
        }
        return clip;
    }
    static QString shown(const Clip &clip) {
        QStringList texts;
        // Hidden fields are left out. The cast holds because panel() adds nothing but texts.
        for (const NodePtr &field : clip.children())
            if (field->visible)
                texts << static_cast<Text &>(*field).text();
        return texts.join('|');
    }
    void wait(qint64 seconds) { world.clock.advance(double(seconds) * 1000); }

    World world{Clock::Mode::ByHand, {}};
    Context screen;
};

} // namespace

TEST_F(Clocks, countDownToTheEndOfTheTournament) {
    ClockUIManager &clock = ClockUIManager::instance();
    const LogLines quiet; // the panels have no labels
    const auto numbers = panel({"days", "hours", "minutes", "seconds"});
    registerCountdownUI(screen, *numbers);
    // Four visible but empty fields would give "|||", so this means that all are hidden.
    EXPECT_EQ(shown(*numbers), "") << "no end is known yet";
    clock.initClock(NOW + DAY + HOUR + 62);
    // One of the 62 seconds passes, and what is left is a day, an hour, a minute and a second.
    wait(1);
    EXPECT_EQ(shown(*numbers), "01|01|01|01");

    // The wall time jumps by a day without any ticks, so the numbers must come from the time and
    // not from counting.
    world.clock.setWallTime((NOW + DAY) * 1000); // the device has slept
    wait(1);
    EXPECT_EQ(shown(*numbers), "00|01|01|01");
    wait(2 * HOUR);
    EXPECT_EQ(shown(*numbers), "00|00|00|00");
    const auto late = panel({"days"});
    registerCountdownUI(screen, *late);
    EXPECT_EQ(shown(*late), "00") << "the clock stands, and is not blank";
}

TEST_F(Clocks, tellHowLongThePlayerIsAVip) {
    VipTimeUIManager &clock = VipTimeUIManager::instance();
    const auto line = panel({"title", "time"}), board = panel({"title", "expirationTime", "expiredTime"});
    registerVipMobileStatus(screen, *line);
    registerVipShopMobileStatus(screen, *board);
    EXPECT_EQ(shown(*line), "Not a VIP yet");
    int changes = 0;
    clock.registerChatCallback(screen, [&] { ++changes; });

    struct Case {
        qint64 left;
        bool isVip, isExpiring;
        QString time;
    };
    // One second passes before each look, so three full days read as 2d 23h and 90 seconds as 1m
    // 29s. The status counts as expiring near its end on both sides, 30 hours before and a minute
    // after, but not three days before or eight days after. The last row puts the end at 0.
    for (const Case &c : {Case{3 * DAY + HOUR / 2, true, false, "3d 0h left"},
                          {3 * DAY, true, false, "2d 23h left"},
                          {30 * HOUR, true, true, "1d 5h left"},
                          {90, true, true, "1m 29s left"},
                          {-60, false, true, "You haven't subscribed yet"},
                          {-8 * DAY, false, false, "You haven't subscribed yet"},
                          {-NOW, false, false, "You haven't subscribed yet"}}) {
        clock.initClock(NOW + c.left);
        wait(1);
        // Takes the second back, so that each row starts from the same time.
        world.clock.setWallTime(NOW * 1000 + 400);
        EXPECT_EQ(clock.isVip(), c.isVip) << c.left;
        EXPECT_EQ(clock.isVipStatusExpiringSoon(), c.isExpiring) << c.left;
        EXPECT_EQ(shown(*board), "VIP status|" + c.time);
        EXPECT_EQ(shown(*line), c.isVip ? "VIP player|" + c.time : "Not a VIP yet");
    }
    EXPECT_EQ(changes, 2) << "once as it began, once as it ended";
}

TEST_F(Clocks, announceTheEndOfTheVipStatusOnce) {
    VipTimeUIManager &clock = VipTimeUIManager::instance();
    clock.initClock(NOW + 5);
    int changes = 0;
    // Listens only after the clock is set, so the beginning of the status is not counted.
    screen.add(clock.statusChanged, [&] { ++changes; });
    wait(10);
    // The end passed five seconds ago and was announced; another look at the clock must not do it
    // again.
    clock.sync();
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(clock.isVipStatusExpiringSoon());
}
