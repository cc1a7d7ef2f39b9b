/*
 * Describes a game service with sign-in, whose defaults report no support, an empty player name
 * and no outcome of a request.
 */
#pragma once
#include "platform/bridges/NativeBridge.h"

#include <optional>

class GooglePlayGamesBridge : public NativeBridge<GooglePlayGamesBridge> {
public:
    virtual bool isSupported() const { return false; }
    virtual void startAtLaunch() {}
    virtual void signIn() {}
    virtual void signOut() {}
    virtual QString getActivePlayerName() const { return {}; }
    // Reached, or by its progress from 0 to 1.
    virtual void reportAchievement(const QString &id, std::optional<double> progress = std::nullopt) {}
    virtual void reportScore(const QString &leaderboard, int score) {}
    virtual void showStandardAchievements() {}

    // Only signing in and out are answered; a reported achievement or score has no signal here.
    Signal<> onSignInSuccess, onSignInFail, onSignOutSuccess;
};
