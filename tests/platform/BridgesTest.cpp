#include "platform/bridges/DeviceIdBridge.h"
#include "platform/bridges/FacebookBridge.h"

#include <gtest/gtest.h>

TEST(Bridges, aServiceThatIsNotThereAnswersOnceAndLater) {
    World world(Clock::Mode::ByHand, {});
    QStringList answers;
    FacebookBridge::instance().openSessionWithReadPermissions(
        {"email"}, [&](bool success, bool cancelled, QString error) {
            answers << (success || cancelled || error.isEmpty() ? "wrong" : "refused");
        });
    FacebookBridge::instance().dialog(
        "feed", {}, [&](const QJsonObject &answer) { answers << (answer.isEmpty() ? "nothing" : "wrong"); });
    DeviceIdBridge::instance().getID("salt", [&](const QString &id) { answers << id; });
    EXPECT_TRUE(answers.isEmpty());
    world.clock.advance(10'000);
    EXPECT_EQ(answers.join(' '), "refused nothing simulator");
}

TEST(Bridges, aRealServiceTakesThePlaceOfTheMissingOne) {
    class LoggedIn final : public FacebookBridge {
        bool isSessionOpen() const override { return true; }
    };
    World world(Clock::Mode::ByHand, {});
    world.add<FacebookBridge, LoggedIn>();
    EXPECT_TRUE(FacebookBridge::instance().isSessionOpen());
}
