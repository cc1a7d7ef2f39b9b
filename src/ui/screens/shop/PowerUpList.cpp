/*
 * Sells packs of power-ups for coins, and shows how many the player owns. The constructor lays out
 * the tab and tells the row list how to fill a row and what a tap on its button does. arrived()
 * then connects the tab to purchases and to the player's count, so the numbers follow while it is
 * on the stage.
 */
#include "ui/screens/shop/PowerUpList.h"

#include "clips/PowerUpCount.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/records/PowerUp.h"
#include "logic/sounds/SoundManager.h"
#include "logic/values/PlayerNumbers.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/screens/shop/offer.h"
#include "ui/UIColor.h"
#include "ui/widgets/updatePopCornState.h"

PowerUpList::PowerUpList(const PowerUpOffers &packs) {
    constexpr double OWNED_WIDTH = 316, FREE_COINS_TOP = 102, LIST_TOP = 206;
    addBalance({MARGIN, MARGIN});
    // Set against the right edge: on a width of 640 it begins at 309.
    _owned = add("PowerUpInfo", {UIUtils::DEFAULT_WIDTH - OWNED_WIDTH - MARGIN, MARGIN});
    fill(*_owned, {{"textfield", "ITEM_OWNED"}});
    addFreeCoinsButton(FREE_COINS_TOP, "Power Up Shop");

    // The functions for rows and taps run long after the constructor, so they hold the packs
    // themselves and not a reference to the parameter.
    _packs->show({.count = int(packs->size()),
                  .drawing = "PowerUpItem",
                  .fill =
                      [packs](Clip &row, int entry) {
                          const PowerUp &pack = *packs->at(size_t(entry));
                          write(row, "itemText", QString::number(pack.amount));
                          showPrice(*row.child("purchaseButton"), UIUtils::formatAmount(pack.price));
                          row.child("bargainText")->visible = false;
                          const int ordered = Game::instance().shopController->purchases.getOrdered(pack);
                          // The number on order shows only above zero; it is written in either
                          // case, so a reused row keeps no old text.
                          row.child("ordered")->visible = ordered > 0;
                          write(row, "ordered.orderedText", "+" + QString::number(ordered));
                          row.child("line")->visible = entry + 1 < int(packs->size());
                      },
                  .taps = {{"purchaseButton",
                            [packs](int entry) {
                                const bool isBought =
                                    Game::instance().shopController->makePowerUpPurchase(*packs->at(size_t(entry)));
                                // The sound depends on the outcome, which is why the list is told
                                // below that these taps bring their own. Without that flag a tap
                                // would have a second sound.
                                SoundManager::play(isBought ? SoundBundler::SoundPurchase
                                                            : SoundBundler::SoundButtonClick);
                            }}},
                  .haveTapsOwnSounds = true});
    // The top is fixed, so the list stays in place on devices where the button for free coins is
    // hidden.
    MobileUIUtils::addInPanel(*this, _packs, LIST_TOP);
    addHint("popcorn", "SHOP_POPCORN_TITLE", "SHOP_POPCORN_DESC");
}

void PowerUpList::arrived() {
    ShopList::arrived();
    // A purchase changes the number on order, so the rows are filled again.
    _context.add(Game::instance().shopController->purchases.changed, [this] { _packs->refresh(); });
    auto &amount = *_owned->child<PowerUpCount>("amount");
    auto &popcorn = *descendant<Clip>(*_owned, "popcorn.popcornInsides");
    amount.setLineStyle(UIColor::POWER_UP_LINE_COLOR);
    amount.setFillColor(UIColor::POWER_UP_FILL_COLOR);
    // One count drives both the number and the look of the popcorn, which keeps the two in step.
    PowerUpUIManager::show(_context, [&](int count) {
        amount.setCount(count);
        updatePopCornState(popcorn, count);
    });
}
