/*
 * Describes a game service by requests that return nothing and signals that carry the outcome. By
 * default it is unsupported, ignores requests and dispatches no signal.
 */
#pragma once
#include "platform/bridges/NativeBridge.h"

class GameCenterBridge : public NativeBridge<GameCenterBridge> {
public:
    virtual bool isSupported() const { return false; }
    virtual void authenticateLocalPlayer() {}
    // From 0 to 1, which is reached.
    virtual void reportAchievement(const QString &id, double progress) {}
    virtual void reportScore(const QString &leaderboard, int score) {}
    virtual void showStandardAchievements() {}

    Signal<> authenticated, notAuthenticated;
    // Without arguments, so a listener cannot tell from the signal which achievement was meant.
    Signal<> achievementReported, achievementReportFailed;
    Signal<> scoreReported, scoreReportFailed;
};
