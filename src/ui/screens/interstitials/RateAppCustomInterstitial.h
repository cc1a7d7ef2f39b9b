#pragma once
#include "ui/screens/interstitials/InterstitialScreen.h"

// Asks how the player likes the game. Many stars lead to the store, few to a question what is missing.
class RateAppCustomInterstitial final : public InterstitialScreen {
public:
    explicit RateAppCustomInterstitial(const Interstitial &interstitial);

private:
    static constexpr int STARS = 5;

    void choose(int rate);
    void sendRate();
    void askForFeedback();
    void sendFeedback();

    const std::shared_ptr<Clip> _content;
    int _rate = 0; // until a star is chosen
};
