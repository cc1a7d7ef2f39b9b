#pragma once
#include "ui/screens/interstitials/InterstitialScreen.h"

// Tells how the sending of a message goes, and leaves soon after the result. Without one, the key leads on.
class ThankYouInterstitialScreen final : public InterstitialScreen {
public:
    explicit ThankYouInterstitialScreen(const Interstitial &interstitial)
        : InterstitialScreen(interstitial) {}

    void showSendingMessage();
    void showSendMessageSuccess();
    void showSendMessageError();

private:
    void showPlate(const NodePtr &plate);
    void closeSoon();

    NodePtr _plate;
};
