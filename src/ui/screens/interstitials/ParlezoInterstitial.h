#pragma once
#include "ui/screens/interstitials/InterstitialScreen.h"

// A short film about the maker's messenger. The page can be closed once it is over.
class ParlezoInterstitial final : public InterstitialScreen {
public:
    explicit ParlezoInterstitial(const Interstitial &interstitial);
};
