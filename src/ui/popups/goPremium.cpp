/*
 * Opens either the VIP shop inside the game or a store page outside it. `goPremium` chooses by
 * `vipShopOnly`, and `openPremiumStore` picks the page by the store of the device.
 */
#include "ui/popups/goPremium.h"

#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/ofStore.h"
#include "logic/openOutside.h"

void goPremium(const QString &from) {
    // `from` goes to the shop alone; on the way to the store it is not passed on.
    if (GameConstants::instance().vipShopOnly)
        Game::instance().shopController->showVipShop(from);
    else
        openPremiumStore();
}

void openPremiumStore(const QString &offer) {
    const QString usual = ofStore({.apple = GameConstants::PREMIUM_ITUNES_APP_URL,
                                   .google = "market://details?id=" + GameConstants::PREMIUM_ANDROID_APP_ID.value(),
                                   .amazon = GameConstants::PREMIUM_AMAZON_APP_URL,
                                   .none = GameConstants::PREMIUM_GOOGLE_PLAY_APP_URL}); // for any browser
    // An offer that is not empty goes before the page of the store, whichever store that is.
    openOutside(offer.isEmpty() ? usual : offer, "Trivella Plus");
}
