#pragma once
#include "ui/screens/interstitials/OfferInterstitial.h"

// One playlist that the player does not have, each time the next one.
class BuyPlaylistInterstitial final : public OfferInterstitial {
public:
    explicit BuyPlaylistInterstitial(const Interstitial &interstitial)
        : OfferInterstitial(interstitial) {}

private:
    void request() override;
    void showPlaylist(const JsonReader &playlist);
    void openPlaylist(const QString &id, const QString &tracker);
};
