/*
 * Fills the sheet that explains why a picture isn't shown and offers the upgrade. The button for
 * more shows the VIP interstitial and does not itself close the sheet.
 */
#include "ui/popups/NoPictureExplanationPopUp.h"

#include "logic/controller/InterstitialController.h"
#include "logic/Game.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/popups/goPremium.h"

NoPictureExplanationPopUp::NoPictureExplanationPopUp()
    : BottomSheet("PopUpNoPictureExplanation") {
    fill(*_panel, {{"headerText", "NO_PICTURE_EXPLANATION_HEADER"},
                   {"onlyToVip", "NO_PICTURE_EXPLANATION_ONLY_VIP"},
                   {"title", "NO_PICTURE_EXPLANATION_TITLE"},
                   {"description", "NO_PICTURE_EXPLANATION_DESCRIPTION"},
                   {"moreButton.textfield", "FIND_OUT_MORE_BTN"},
                   {"upgradeButton.textfield", "UPGRADE_NOW"}});
    // The upgrade waits as the callback of close() until the sheet has gone. It captures nothing,
    // so it doesn't depend on the sheet.
    onTap(*_panel, {{"moreButton", [] { Game::instance().interstitialController->showStandaloneVipInterstitial(); }},
                    {"upgradeButton", [this] { close([] { goPremium("noPicture"); }); }},
                    {"closeButton", [this] { close(); }}});
}
