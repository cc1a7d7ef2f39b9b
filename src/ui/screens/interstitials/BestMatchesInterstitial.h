#pragma once
#include "logic/records/Lists.h"
#include "ui/screens/interstitials/InterstitialScreen.h"
#include "ui/scroll/ScrollController.h"

// Players whom the server suggests, a page for each.
class BestMatchesInterstitial final : public InterstitialScreen {
public:
    explicit BestMatchesInterstitial(const Interstitial &interstitial);

    void updateBestMatchesList(const OpponentList &availableBestMatchesDetails);

protected:
    void refresh() override;
    void departed() override;

private:
    std::shared_ptr<Clip> makePage(const OpponentDetails &opponent);
    void addDots(int count, double bottomOfPages);
    void showCurrentDot();
    void challenge(const QString &opponentId);

    const NodePtr _strip = std::make_shared<Node>(), _dots = std::make_shared<Node>();
    ScrollController _scroller;
};
