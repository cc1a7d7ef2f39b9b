#pragma once
#include "ui/screens/interstitials/InterstitialScreen.h"

// An advertisement that was loaded ahead. It ends by itself, with a tap anywhere or, when it doesn't tell, by the key.
class AdInterstitial final : public InterstitialScreen {
public:
    explicit AdInterstitial(const Interstitial &interstitial);

    // Where players see advertisements in place of tips.
    static bool replacesTips();

protected:
    void refresh() override;
};
