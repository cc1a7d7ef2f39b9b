/*
 * The page takes its opponents through updateBestMatchesList() and holds one strip of pages, made
 * together with the object and never exchanged for another, since the pointer is const.
 */
#pragma once
#include "logic/records/Lists.h"
#include "ui/screens/interstitials/InterstitialScreen.h"
#include "ui/widgets/PageStrip.h"

// Players whom the server suggests, a page for each.
class BestMatchesInterstitial final : public InterstitialScreen {
public:
    explicit BestMatchesInterstitial(const Interstitial &interstitial);

    void updateBestMatchesList(const OpponentList &availableBestMatchesDetails);

protected:
    void refresh() override;

private:
    std::shared_ptr<Clip> makePage(const OpponentDetails &opponent);
    void challenge(const QString &opponentId);

    const std::shared_ptr<PageStrip> _strip = std::make_shared<PageStrip>("NavigationDotWhite");
};
