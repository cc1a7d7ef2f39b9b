/*
 * Passes achievements, scores and the sign-in state on to a ReportedGames store on devices other
 * than iPhones. Unlike the sign-in calls, reports give no signal back, and they are stored whether
 * or not the player is signed in.
 */
#pragma once
#include "platform/bridges/GooglePlayGamesBridge.h"
#include "platform/device/DeviceFacts.h"
#include "ReportedGames.h"

// The game service of all other devices. It remembers who has signed in.
class PlayedGooglePlayGames final : public GooglePlayGamesBridge {
public:
    bool isSupported() const override { return !DeviceFacts::instance().isiOS(); }
    void startAtLaunch() override;
    void signIn() override;
    void signOut() override;
    QString getActivePlayerName() const override { return "Popcorn Fan"; }
    // Without a progress the achievement counts as fully reached, which is 1 on the scale from 0
    // to 1.
    void reportAchievement(const QString &id, std::optional<double> progress) override {
        _games.reportAchievement(id, progress.value_or(1));
    }
    void reportScore(const QString &, int score) override { _games.reportScore(score); }
    void showStandardAchievements() override { _games.show(); }

private:
    ReportedGames _games{"Google Play Games"};
};
