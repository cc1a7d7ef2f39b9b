#include "lumosdk/core/Lumo.h"

#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/AppService.h"
#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

struct Siblings final : NativeCapabilities {
    bool canOpenURL(const QString &address) const override { return address == "cadenzo-premium://"; }
};

struct LumoTest : testing::Test {
    QTemporaryDir folder;
    World world{Clock::Mode::ByHand, folder.path()};
};

} // namespace

TEST_F(LumoTest, itIsConfiguredOnceBeforeItsFirstUse) {
    EXPECT_THROW(Lumo::me(), std::logic_error);
    Lumo::config({"Trivella", "free_dev", "3.2", ""}, {});
    EXPECT_EQ(Lumo::me(), nullptr);
    EXPECT_EQ(Lumo::authToken(), "");
    EXPECT_THROW(Lumo::config({}, {}), std::logic_error);
}

TEST_F(LumoTest, aResetForgetsTheUserAndAllRecords) {
    Lumo::config({"Trivella", "free_dev", "3.2", ""}, {});
    AppService::instance().processAppData({{"id", "Trivella"}});
    LumoMe &me = Store::instance().findOrCreate<LumoMe>("1");
    Lumo::setMeID("1");
    Lumo::initialize().complete();
    EXPECT_EQ(Lumo::me(), &me);
    EXPECT_TRUE(Lumo::app());
    Lumo::reset();
    EXPECT_FALSE(Lumo::me());
    EXPECT_FALSE(Lumo::app());
    EXPECT_FALSE(Lumo::initialize().isComplete());
}

TEST_F(LumoTest, aSiblingOpensByTheFirstAddressThatTheDeviceKnows) {
    world.add<NativeCapabilities, Siblings>();
    Lumo::config({"Trivella", "free_dev", "3.2", ""}, {});
    LumoApp &app = *AppService::instance().processAppData({{"appId", "Cadenzo"}, {"availableToUser", true}});
    EXPECT_EQ(app.openURL(), "");
    EXPECT_FALSE(app.availableToDevice());
    app.take({{"openUrls", QJsonArray{"cadenzo://", "cadenzo-premium://"}}});
    EXPECT_EQ(app.openURL(), "cadenzo-premium://");
    EXPECT_TRUE(app.availableToDevice());
}

TEST_F(LumoTest, aSecondAdapterForOnePlaceIsNoted) {
    LogLines logged;
    Bridge<int> place("IFacebook");
    const auto adapter = std::make_shared<int>();
    place = adapter;
    place = adapter;
    EXPECT_TRUE(LogLines::lines.isEmpty());
    place = std::make_shared<int>();
    EXPECT_EQ(LogLines::lines.join('|'), "[Warn][LumoSdk] - IFacebook has already been set! Overwriting...");
}
