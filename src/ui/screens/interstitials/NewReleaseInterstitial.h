#pragma once
#include "ui/screens/interstitials/OfferInterstitial.h"

// Up to three playlists that are new this week.
class NewReleaseInterstitial final : public OfferInterstitial {
public:
    explicit NewReleaseInterstitial(const Interstitial &interstitial)
        : OfferInterstitial(interstitial) {}

    // "With Tin Heart, Cold Coffee and The Last Orbit": as many films as fit into a line or two, and at least two.
    static QString describe(const QStringList &movies);

private:
    void request() override;
    void showPlaylists(const std::vector<JsonReader> &playlists);
    void openShop();
};
