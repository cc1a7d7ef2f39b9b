#pragma once
#include "logic/records/PlaylistInterstitial.h"
#include "ui/screens/interstitials/InterstitialScreen.h"

// The sponsor of the playlist that was just played. What the player opens from here leads back to the page.
class PlaylistInterstitialScreen final : public InterstitialScreen {
public:
    explicit PlaylistInterstitialScreen(const PlaylistInterstitial &sponsor);

private:
    void like() const;
    void follow() const;
    void openPlaylist() const;
    void openLink() const;
    void log(const char *event, const char *type = nullptr) const;

    const PlaylistInterstitial _sponsor;
};
