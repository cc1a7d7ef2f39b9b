#include "lumosdk/core/LumoTools.h"

#include "lumosdk/core/Lumo.h"
#include "platform/bridges/DeviceIdBridge.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

// Tells its ids when the test does.
struct SlowDevice final : DeviceIdBridge {
    Answer id, vendor, advertising;
    void getID(const QString &, Answer answer) override { id = std::move(answer); }
    void getIDFV(Answer answer) override { vendor = std::move(answer); }
    void getIDFA(Answer answer) override { advertising = std::move(answer); }
};

struct LumoToolsTest : testing::Test {
    QTemporaryDir folder;
    std::unique_ptr<World> world;
    SlowDevice *device = nullptr;

    LumoToolsTest() { start(); }
    LumoTools &start() {
        world.reset();
        world = std::make_unique<World>(Clock::Mode::ByHand, folder.path());
        device = &world->add<DeviceIdBridge, SlowDevice>();
        Lumo::config({}, {});
        return LumoTools::instance();
    }
    QString idOfNextRun() {
        start();
        device->id("simulator");
        return LumoTools::instance().getDeviceID();
    }
};

} // namespace

TEST_F(LumoToolsTest, aDeviceWithoutAnIdKeepsTheOneThatItWasGiven) {
    EXPECT_EQ(LumoTools::instance().getDeviceID(), ""); // not known yet
    device->id("simulator");
    const QString made = LumoTools::instance().getDeviceID();
    EXPECT_EQ(made.size(), 36);
    EXPECT_EQ(idOfNextRun(), made);

    QFile file(StorageManager::instance().resolvePath("lumoDeviceId.txt"));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("damaged");
    file.close();
    const QString next = idOfNextRun();
    EXPECT_EQ(next.size(), 36);
    EXPECT_NE(next, made);
    EXPECT_EQ(idOfNextRun(), next);
}

TEST_F(LumoToolsTest, aPayloadCarriesTheBestIdsThatThereAre) {
    device->id("own");
    const auto keys = [] {
        QJsonObject payload;
        LumoTools::instance().applyDeviceIDs(payload);
        return payload["deviceIds"].toObject().keys().join(' ');
    };
    EXPECT_EQ(keys(), "ID");
    device->advertising("a");
    EXPECT_EQ(keys(), "ID IDFA");
    device->vendor("v");
    EXPECT_EQ(keys(), "IDFA IDFV");
}
