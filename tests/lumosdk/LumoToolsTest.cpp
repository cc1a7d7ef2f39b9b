/*
 * Checks the ids, system names, keyboard place and memory log that LumoTools gives for a device
 * whose facts the test sets. The fixture builds a World over a temporary folder, adds a device
 * that holds its ids back, then configures Lumo. A later run is a second World over the same
 * folder, so a file such as lumoDeviceId.txt carries over from one run to the next. Tests call the
 * stored answers themselves and so choose whether an id comes before or after somebody asks for
 * it.
 */
#include "lumosdk/core/LumoTools.h"

#include "lumosdk/core/Lumo.h"
#include "platform/bridges/DeviceIdBridge.h"
#include "platform/device/DeviceFacts.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QRegularExpression>
#include <QTemporaryDir>

namespace {

// Tells its ids when the test does.
struct SlowDevice final : DeviceIdBridge {
    // Each is filled when its id is asked for, so a test may call it only after that.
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
    // The device has to be in place before Lumo is configured, and by the return it has been asked
    // for its id, since tests call device->id straight away. Resetting the world ends the old
    // device, so no pointer to it may be kept.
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
    const QString made = idOfNextRun();
    EXPECT_EQ(made.size(), 36);
    EXPECT_EQ(idOfNextRun(), made);

    // Seven characters are no id of 36: the file is given up for a new id, which then lasts like
    // the first one.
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
    // With a vendor id the device's own ID drops out of the payload. QJsonObject sorts its keys,
    // so the order here says nothing about rank.
    device->vendor("v");
    EXPECT_EQ(keys(), "IDFA IDFV");
}

TEST_F(LumoToolsTest, aDeviceThatIsSlowToTellItsIdGetsOneAtOnce) {
    const QString made = LumoTools::instance().getDeviceID();
    EXPECT_EQ(made.size(), 36);
    device->id("simulator");
    EXPECT_EQ(LumoTools::instance().getDeviceID(), made);
    // The device has not answered in this run, so the id comes from what the first run kept.
    EXPECT_EQ(start().getDeviceID(), made);
}

TEST_F(LumoToolsTest, theSystemIsNamedAsThePlatformKnowsIt) {
    // Manufacturer, system text, expected os, expected model. The first text is split into version
    // and model; the second has no such form and serves whole as both. Android takes osVersion,
    // 19, in place of the system text.
    const std::tuple<const char *, const char *, const char *, const char *> cases[] = {
        {"iOS", "iPhone OS 7.0.4 iPhone5,2", "iOS 7.0.4", "iPhone5,2"},
        {"iOS", "something new", "iOS something new", "something new"},
        {"Android Maker", "Linux 4", "Android API 19", "Phone"},
        {"Desktop", "Debian", "Debian", "Phone"},
    };
    DeviceFacts &facts = DeviceFacts::instance();
    facts.model = "Phone";
    facts.osVersion = "19";
    for (const auto &[manufacturer, system, os, model] : cases) {
        facts.manufacturer = manufacturer;
        facts.operatingSystem = system;
        EXPECT_EQ(LumoTools::instance().os(), os);
        EXPECT_EQ(LumoTools::instance().deviceModel(), model);
    }
}

TEST_F(LumoToolsTest, theKeyboardLiesAtTheFootOfTheStage) {
    QSize &screen = DeviceFacts::instance().screenSize;
    // The rectangle ends at the foot of the stage, not of the screen: 664 + 432 = 1096, though the
    // screen is 1136 high.
    screen = {640, 1136};
    EXPECT_EQ(LumoTools::getiOSKeyboardRect({640, 1096}), QRect(0, 664, 640, 432));
    EXPECT_EQ(LumoTools::getiOSKeyboardRect({1136, 640}), QRect(0, 316, 1136, 324));
    screen = {2048, 1536}; // held across
    EXPECT_EQ(LumoTools::getiOSKeyboardRect({2048, 1536}), QRect(0, 832, 2048, 704));
    // A screen size without a known keyboard throws; no height is estimated.
    screen = {750, 1334};
    EXPECT_THROW(LumoTools::getiOSKeyboardRect({750, 1334}), std::runtime_error);
}

TEST_F(LumoToolsTest, theMemoryInUseCanBeLogged) {
    LogLines logged;
    LumoTools::memLog();
    const QRegularExpression line(R"(Memory Usage - ([\d.]+) MB$)");
    EXPECT_GT(line.match(LogLines::lines.join('\n')).captured(1).toDouble(), 1);
}
