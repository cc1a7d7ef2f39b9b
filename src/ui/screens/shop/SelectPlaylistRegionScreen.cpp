/*
 * Lets the player choose the region whose playlists the shop shows. A tap only changes the
 * selection held here and redraws the rows; goBack() hands it to the shop controller.
 */
#include "ui/screens/shop/SelectPlaylistRegionScreen.h"

#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "ui/fill.h"
#include "ui/onTap.h"

SelectPlaylistRegionScreen::SelectPlaylistRegionScreen()
    : _selected(Game::instance().shopController->getSelectedRegion()) {
    setTitle("SELECT_REGION_TITLE");
    _list->show({.count = int(ShopController::SUPPORTED_REGIONS.size()),
                 .drawing = "LanguageListMiddle",
                 .fill = [this](Clip &row, int entry) { showRegion(row, entry); },
                 .taps = {{"", [this](int entry) {
                               _selected = ShopController::SUPPORTED_REGIONS[entry];
                               _list->refresh();
                           }}}});
    addInPanel(_list);
}

void SelectPlaylistRegionScreen::showRegion(Clip &row, int entry) const {
    const QString &region = ShopController::SUPPORTED_REGIONS[entry];
    write(row, "textfield", TranslationManager::COUNTRY_NAMES.at(region));
    // The chosen row shows its second frame and takes no taps, so choosing it again does nothing.
    row.gotoAndStop(region == _selected ? 2 : 1);
    setTappable(row, region != _selected);
}

void SelectPlaylistRegionScreen::goBack() {
    // Copied before leaving, since the screen may be gone after PageScreen::goBack(). From there
    // on no member is used.
    const QString region = _selected;
    ShopController &shop = *Game::instance().shopController;
    PageScreen::goBack(); // to the shop, which gets the playlists
    shop.setSelectedRegion(region);
}
