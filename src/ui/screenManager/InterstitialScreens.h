/*
 * Puts full-screen interstitials in place of, or on top of, the current screen.
 */
#pragma once
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/interstitials/makeInterstitial.h"
#include "ui/screens/interstitials/PlaylistInterstitialScreen.h"
#include "ui/screens/interstitials/VipInterstitial.h"

class InterstitialScreens : public virtual ScreenManager {
    void showInterstitial(const Interstitial &interstitial) override {
        /* Goes to `setCurrentScreen` directly: `makeInterstitial` chooses the screen by its data,
           while `replaceScreen` needs the type in the code. */
        setCurrentScreen(makeInterstitial(interstitial));
    }
    void showPlaylistInterstitial(const PlaylistInterstitial &sponsor) override {
        replaceScreen<PlaylistInterstitialScreen>(sponsor);
    }
    void showStandaloneVipInterstitial() override { stackScreen<VipInterstitial>(); }
};
