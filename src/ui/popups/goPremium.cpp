#include "ui/popups/goPremium.h"

#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/ofStore.h"
#include "logic/screens/ICurrentScreen.h"
#include "platform/device/AddressGate.h"

void goPremium(const QString &from) {
    const Game &game = Game::instance();
    if (GameConstants::instance().vipShopOnly)
        return game.shopController->showVipShop(from);
    const QString page = ofStore({.apple = GameConstants::PREMIUM_ITUNES_APP_URL,
                                  .google = "market://details?id=" + GameConstants::PREMIUM_ANDROID_APP_ID.value(),
                                  .amazon = GameConstants::PREMIUM_AMAZON_APP_URL,
                                  .none = GameConstants::PREMIUM_GOOGLE_PLAY_APP_URL}); // for any browser
    if (page.isEmpty())
        game.currentScreen.comingSoon("premium edition");
    else
        AddressGate::instance().open(page);
}
