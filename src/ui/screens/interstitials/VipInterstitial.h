#pragma once
#include "ui/screens/interstitials/InterstitialScreen.h"

class PvPStatus;

// What VIPs get, and which friends are some. It may also stand on another screen, to which the player returns.
class VipInterstitial final : public InterstitialScreen {
public:
    VipInterstitial(); // on another screen
    explicit VipInterstitial(const Interstitial &interstitial);

protected:
    void refresh() override;
    void onClose() override;

private:
    using Friends = std::vector<std::shared_ptr<PvPStatus>>;

    VipInterstitial(const Interstitial &interstitial, bool isStandalone);
    void showFriends(const Friends &friends);
    void upgrade();

    const bool _isStandalone;
    std::shared_ptr<Clip> _poster;
    std::vector<NodePtr> _perks;
};
