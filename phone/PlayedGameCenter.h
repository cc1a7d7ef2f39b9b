/*
 * Answers a login on iPhones with a success put off through later(), and keeps achievements and
 * scores in a ReportedGames store. Each report is announced in the same delayed way. On other
 * devices a login gets no answer, while reports are still stored.
 */
#pragma once
#include "platform/bridges/GameCenterBridge.h"
#include "platform/device/DeviceFacts.h"
#include "ReportedGames.h"

// The game service of iPhones, where the player is always signed in.
class PlayedGameCenter final : public GameCenterBridge {
public:
    bool isSupported() const override { return DeviceFacts::instance().isiOS(); }
    void authenticateLocalPlayer() override {
        if (isSupported())
            later([this] { authenticated.dispatch(); });
    }
    void reportAchievement(const QString &id, double progress) override {
        _games.reportAchievement(id, progress);
        later([this] { achievementReported.dispatch(); });
    }
    void reportScore(const QString &, int score) override {
        _games.reportScore(score);
        later([this] { scoreReported.dispatch(); });
    }
    void showStandardAchievements() override { _games.show(); }

private:
    ReportedGames _games{"Game Center"};
};
