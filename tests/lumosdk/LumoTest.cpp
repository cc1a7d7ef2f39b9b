/*
 * Tests the life of the SDK as a whole: configuring it, starting with what an earlier run has
 * left, and resetting it. Configuration comes first and happens once per World, so each test makes
 * a World of its own. Runs that follow one another are played by several Worlds on one folder. The
 * remaining tests look at single parts: opening a sibling app, replacing an adapter, and records
 * that are kept out of the store.
 */
#include "lumosdk/core/Lumo.h"

#include "lumosdk/core/createUnmanagedModel.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/user/LumoUser.h"
#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

struct Siblings final : NativeCapabilities {
    // The device knows just this address, so any other counts as an app that is not installed.
    bool canOpenURL(const QString &address) const override { return address == "cadenzo-premium://"; }
};

bool isConfigured() {
    bool succeeds = false;
    Lumo::configured().onSuccess([&] { succeeds = true; });
    return succeeds;
}

struct LumoTest : testing::Test {
    QTemporaryDir folder;
    World world{Clock::Mode::ByHand, folder.path()};
};

} // namespace

TEST_F(LumoTest, itIsConfiguredOnceBeforeItsFirstUse) {
    EXPECT_THROW(Lumo::me(), std::logic_error);
    EXPECT_THROW(Lumo::settings(), std::logic_error);
    // These two give an empty text before the configuration, where me() and settings() throw.
    // Afterwards the environment is prod, although none was named.
    EXPECT_EQ(Lumo::clientVersion() + Lumo::environment(), "");
    EXPECT_FALSE(isConfigured());
    Lumo::config({"Trivella", "free_dev", "3.2", ""}, {});
    EXPECT_TRUE(isConfigured());
    EXPECT_EQ(Lumo::clientVersion() + Lumo::environment(), "3.2prod");
    EXPECT_EQ(Lumo::me(), nullptr);
    EXPECT_EQ(Lumo::authToken(), "");
    EXPECT_THROW(Lumo::config({}, {}), std::logic_error);
}

TEST_F(LumoTest, aResetForgetsTheUserAndAllRecords) {
    Lumo::config({"Trivella", "free_dev", "3.2", ""}, {});
    AppService::instance().processAppData({{"id", "Trivella"}});
    LumoMe &me = Store::instance().findOrCreate<LumoMe>("1");
    Lumo::setMeID("1");
    // Completed by hand, so that the last check means something: after the reset there is a future
    // that is open again.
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
    // Being available to the user is not enough. Without addresses there is nothing to open, so
    // the device does not have it.
    EXPECT_EQ(app.openURL(), "");
    EXPECT_FALSE(app.availableToDevice());
    app.take({{"openUrls", QJsonArray{"cadenzo://", "cadenzo-premium://"}}});
    // The first address in the list is unknown to the device, so the second is taken.
    EXPECT_EQ(app.openURL(), "cadenzo-premium://");
    EXPECT_TRUE(app.availableToDevice());
}

TEST_F(LumoTest, aSecondAdapterForOnePlaceIsNoted) {
    LogLines logged;
    Bridge<int> place("IFacebook");
    const auto adapter = std::make_shared<int>();
    place = adapter;
    // Setting the same object again is no replacement and stays silent; a different one is noted,
    // even if its value is equal.
    place = adapter;
    EXPECT_TRUE(LogLines::lines.isEmpty());
    place = std::make_shared<int>();
    EXPECT_EQ(LogLines::lines.join('|'), "[Warn][LumoSdk] - IFacebook has already been set! Overwriting...");
}

TEST(LumoStartTest, theNextRunBeginsWithItsUserOrWithAllRecords) {
    const QTemporaryDir folder;
    LumoSdkConfig config{"Trivella", "free_dev", "3.2", ""};
    // The World ends with this function, and with it the run; the next start finds only what is in
    // the folder.
    const auto start = [&](bool loadLocal, auto then) {
        World world(Clock::Mode::ByHand, folder.path());
        config.loadLocal = loadLocal;
        Lumo::config(config, {});
        then();
    };
    const auto knows = [](bool user, bool others) {
        EXPECT_EQ(Lumo::me() != nullptr, user);
        EXPECT_EQ(AppService::instance().getCachedApp("Cadenzo") != nullptr, others);
        // Initialization is complete from the start only if the records were loaded, so it goes
        // with others and not with user.
        EXPECT_EQ(Lumo::initialize().isComplete(), others);
    };
    const auto meetApp = [] { AppService::instance().processAppData({{"appId", "Cadenzo"}, {"appName", "Music"}}); };
    start(true, [&] {
        knows(false, false);
        meetApp();
    });
    start(true, [&] { // only of use with a user
        knows(false, false);
        AccountService::instance().processMeData({{"userId", "1"}, {"authToken", "token"}});
        meetApp();
    });
    // Without loadLocal the user is known but the app is not. Its record is left alone, though,
    // for the run after this one finds it.
    start(false, [&] { knows(true, false); });
    start(true, [&] {
        knows(true, true);
        EXPECT_EQ(Lumo::authToken(), "token");
    });
}

TEST(LumoStartTest, theEnvironmentChoosesThePlatform) {
    // The environment takes the place of {environment} in the address. A stagingUrl, if there is
    // one, is used instead of the result.
    const std::tuple<QString, const char *, const char *> cases[] = {
        {LumoSdkConfig::ENVIRONMENT_TEST, "", "https://test.example.org"},
        {LumoSdkConfig::ENVIRONMENT_STAGE, "", "https://stage.example.org"},
        {LumoSdkConfig::ENVIRONMENT_STAGE, "https://staging.org", "https://staging.org"},
    };
    for (const auto &[environment, stagingUrl, url] : cases) {
        World world(Clock::Mode::ByHand, {});
        LumoSdkConfig config{"Trivella", "free_dev", "3.2", "https://{environment}.example.org"};
        config.environment = environment;
        config.stagingUrl = stagingUrl;
        Lumo::config(config, {});
        EXPECT_EQ(Lumo::settings().serverUrl, url);
    }
}

TEST_F(LumoTest, aRecordCanStayOutOfTheStore) {
    LogLines logged;
    // The members are named like the fields of the record, displayName for instance, and not like
    // those of a payload, where it is appName. An unknown one is noted and skipped.
    const auto *const app =
        &createUnmanagedModel<LumoApp>({{"id", "Cadenzo"}, {"displayName", "Music"}, {"colour", "red"}});
    EXPECT_EQ(app->id(), "Cadenzo");
    EXPECT_EQ(app->displayName(), "Music");
    EXPECT_EQ(LogLines::lines.join('|'), "[Warn][LumoSdk] - property colour is not accessible or does not exist");
    EXPECT_FALSE(AppService::instance().getCachedApp("Cadenzo"));
    LogLines::lines.clear();
    // deleted is stored without the underscore that columns such as _profile have, and it must be
    // found all the same.
    createUnmanagedModel<LumoUser>({{"id", "1"}, {"deleted", true}});
    EXPECT_TRUE(LogLines::lines.isEmpty()) << "not all fields are named alike";
}
