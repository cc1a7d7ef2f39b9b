/*
 * Checks how one list of achievements is reported to Game Center and to Google Play Games. Both
 * bridges sign the player in at once by dispatching their signal, and they note each report as
 * text for the test to compare.
 */
#include "logic/managers/GameCenterManager.h"

#include "support/json.h"

#include <gtest/gtest.h>

namespace {

struct GameCenter final : GameCenterBridge {
    void authenticateLocalPlayer() override { authenticated.dispatch(); }
    void reportAchievement(const QString &id, double progress) override { reports << id + QString::number(progress); }
    QStringList reports;
};

struct GooglePlay final : GooglePlayGamesBridge {
    bool isSupported() const override { return true; }
    void startAtLaunch() override { onSignInSuccess.dispatch(); }
    void reportAchievement(const QString &id, std::optional<double> progress) override {
        // A report without a progress is noted as "!", which keeps it apart from a progress of 0.
        reports << id + (progress ? QString::number(*progress) : "!");
    }
    void reportScore(const QString &, int) override {}
    QStringList reports;
};

const auto ACHIEVEMENTS = json(R"({"all": [
    {"id": " done ", "androidId": "done ", "completed": true},
    {"id": " gradual ", "androidId": "gradual ", "started": true, "maxType": true, "progress": 3, "goal": 4},
    {"id": " endless ", "androidId": "endless ", "started": true, "maxType": true, "progress": 3, "goal": 0},
    {"id": " begun ", "androidId": "begun ", "started": true},
    {"id": " new ", "androidId": "new "}
]})")
                              .objects("all");

} // namespace

TEST(GameCenterManagerTest, eachServiceHearsOfTheProgressInItsWay) {
    {
        World world(Clock::Mode::ByHand, {});
        auto &service = world.add<GameCenterBridge, GameCenter>();
        GameCenterManager::instance().updateAchievements(ACHIEVEMENTS);
        // 3 of 4 gives 0.75, and a goal of 0 gives 0 instead of a division by zero. "new" is
        // neither started nor completed, so it is not reported.
        EXPECT_EQ(service.reports.join(' ').remove("grp.trivella.free."), " done 1  gradual 0.75  endless 0  begun 0");
    }
    World world(Clock::Mode::ByHand, {});
    auto &service = world.add<GooglePlayGamesBridge, GooglePlay>();
    GameCenterManager::instance().updateAchievements(ACHIEVEMENTS);
    // Here a completed achievement is reported without a progress, and "begun" is left out, since
    // it has no maxType.
    EXPECT_EQ(service.reports, QStringList({"done !", "gradual 0.75", "endless 0"}));
    service.onSignOutSuccess.dispatch();
    GameCenterManager::instance().updateAchievements(ACHIEVEMENTS);
    // Nothing is added after signing out, so the three reports from before remain.
    EXPECT_EQ(service.reports.size(), 3);
}
