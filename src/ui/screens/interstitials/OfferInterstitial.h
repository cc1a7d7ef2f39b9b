#pragma once
#include "ui/screens/interstitials/InterstitialScreen.h"

// A page that asks the game server what to offer. It waits a while for the answer, and can be closed a little after the
// offer has come.
class OfferInterstitial : public InterstitialScreen {
protected:
    explicit OfferInterstitial(const Interstitial &interstitial);

    virtual void request() = 0;
    // The answer: the page stays as long as the player likes.
    std::shared_ptr<Clip> showOffer(const QByteArray &drawing);

    void refresh() override;

private:
    const std::shared_ptr<Clip> _stage, _wheel;
    SlotPtr _timer;
};
