/*
 * Drives the performance measuring of TrackingService with a clock and a frame rate set by hand,
 * and collects what it reports in a tracker. Each start is a new run over the same folder with the
 * same notebook, so the day of the last measuring carries over and the reports add up across runs.
 * Time passes only through clock.advance.
 */
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/tracking/TrackingService.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

struct Notebook final : ITracker {
    std::vector<QJsonObject> reports;
    bool logEvent(const QString &eventName, const QJsonObject &data) override {
        EXPECT_EQ(eventName, "Performance Measure");
        reports.push_back(data);
        return true;
    }
};

struct PerformanceMeasureServiceTest : testing::Test {
    LogLines logged;
    QTemporaryDir folder;
    std::unique_ptr<World> world;
    std::shared_ptr<Notebook> notebook = std::make_shared<Notebook>();

    // A run of the program that begins at this time of the year 2026.
    void start(const QDateTime &time) {
        world.reset();
        world = std::make_unique<World>(Clock::Mode::ByHand, folder.path());
        world->clock.setWallTime(time.toMSecsSinceEpoch());
        world->frames.setRate(20);
        Lumo::config({"Trivella", "free_dev", "3.2", ""}, {});
        // Reports are due after 2 and after 4 seconds of use.
        TrackingService::instance().startPerformanceMeasureService({notebook}, {2, 4});
    }
};

} // namespace

TEST_F(PerformanceMeasureServiceTest, reportsFollowTheTimeThatSomebodyLooksAtTheApp) {
    start(QDateTime({2026, 5, 1}, {12, 0}));
    world->clock.advance(1500);
    ApplicationEvents::instance().deactivated.dispatch();
    // A minute in the background adds nothing: 1.5 s before it and 1.1 s after it make 2.6 s, just
    // past the first mark at 2.
    world->clock.advance(60'000);
    EXPECT_TRUE(notebook->reports.empty());
    ApplicationEvents::instance().activated.dispatch();
    world->clock.advance(1100);
    ASSERT_EQ(notebook->reports.size(), 1u);
    const QJsonObject first = notebook->reports[0];
    EXPECT_EQ(first["averageFPS"], 20);
    EXPECT_EQ(first["relativeLagTime"], 0);
    EXPECT_EQ(first["elapsedSeconds"], 2);
    EXPECT_GT(first["averageRuntimeMemoryMB"].toDouble(), 1);
    EXPECT_EQ(first["appVersion"], "3.2");

    world->frames.setRate(5); // each frame is a slow one now
    // Far more than the second mark needs, yet there are two reports in all, as no third mark was
    // given.
    world->clock.advance(60'000);
    ASSERT_EQ(notebook->reports.size(), 2u);
    EXPECT_EQ(notebook->reports[1]["elapsedSeconds"], 4);
    EXPECT_NEAR(notebook->reports[1]["relativeLagTime"].toDouble(), .5, .1);
}

TEST_F(PerformanceMeasureServiceTest, aDeviceIsMeasuredOnceADay) {
    // The counts are running totals. The second run falls on the same day and adds none; the third
    // begins 15 minutes later but on a new date, so it adds two.
    const std::pair<QDateTime, size_t> runs[] = {
        {QDateTime({2026, 5, 1}, {0, 5}), 2},
        {QDateTime({2026, 5, 1}, {23, 50}), 2},
        {QDateTime({2026, 5, 2}, {0, 5}), 4},
    };
    for (const auto &[time, reports] : runs) {
        start(time);
        world->clock.advance(10'000);
        EXPECT_EQ(notebook->reports.size(), reports) << time.toString().toStdString();
    }
    logged.lines.clear();
    // The service of the last run is still there, so this call just logs a warning.
    TrackingService::instance().startPerformanceMeasureService({notebook});
    EXPECT_EQ(logged.lines.join('|'),
              "[Warn][LumoSdk] - TrackingService - Performance measure service already started");
}
