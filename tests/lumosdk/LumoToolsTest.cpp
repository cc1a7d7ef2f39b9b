#include "lumosdk/core/LumoTools.h"

#include "lumosdk/core/Lumo.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

struct Ids : IDeviceIdProvider {
    QString id, vendor, advertising;
    Future<> init() override { return Future<>::completed(); }
    QString getID() const override { return id; }
    QString getIDFV() const override { return vendor; }
    QString getIDFA() const override { return advertising; }
};

struct LumoToolsTest : testing::Test {
    QTemporaryDir folder;
    std::unique_ptr<World> world;
    std::shared_ptr<Ids> ids = std::make_shared<Ids>();

    LumoToolsTest() { start(); }
    LumoTools &start() {
        world.reset();
        world = std::make_unique<World>(Clock::Mode::ByHand, folder.path());
        LumoBridgeManager bridges;
        bridges.deviceIDProvider = ids;
        Lumo::config({}, std::move(bridges));
        return LumoTools::instance();
    }
};

} // namespace

TEST_F(LumoToolsTest, aDeviceWithoutAnIdKeepsTheOneThatItWasGiven) {
    EXPECT_EQ(LumoTools::instance().getDeviceID(), ""); // not known yet
    ids->id = "simulator";
    const QString made = LumoTools::instance().getDeviceID();
    EXPECT_EQ(made.size(), 36);
    EXPECT_EQ(start().getDeviceID(), made);

    QFile file(StorageManager::instance().resolvePath("lumoDeviceId.txt"));
    ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    file.write("damaged");
    file.close();
    const QString next = start().getDeviceID();
    EXPECT_EQ(next.size(), 36);
    EXPECT_NE(next, made);
    EXPECT_EQ(start().getDeviceID(), next);
}

TEST_F(LumoToolsTest, aPayloadCarriesTheBestIdsThatThereAre) {
    ids->id = "own";
    const auto keys = [] {
        QJsonObject payload;
        LumoTools::instance().applyDeviceIDs(payload);
        return payload["deviceIds"].toObject().keys().join(' ');
    };
    EXPECT_EQ(keys(), "ID");
    ids->advertising = "a";
    EXPECT_EQ(keys(), "ID IDFA");
    ids->vendor = "v";
    EXPECT_EQ(keys(), "IDFA IDFV");
}
