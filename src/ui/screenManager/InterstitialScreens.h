#pragma once
#include "ui/screenManager/ScreenManager.h"

class InterstitialScreens : public virtual ScreenManager {
    bool hasInterstitial(const QString &) const override { return false; }
    void showInterstitial(const Interstitial &) override { comingSoon("page between two quizzes"); }
    void showPlaylistInterstitial(const PlaylistInterstitial &) override { comingSoon("page of a playlist"); }
    void showStandaloneVipInterstitial() override { comingSoon("page about VIPs"); }
};
