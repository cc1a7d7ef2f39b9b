#include "ui/popups/goPremium.h"

#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"

namespace {

QString storePage() {
    const DeviceFacts &device = DeviceFacts::instance();
    if (device.manufacturer.contains("iOS"))
        return GameConstants::PREMIUM_ITUNES_APP_URL;
    if (device.model.contains("Amazon"))
        return GameConstants::PREMIUM_AMAZON_APP_URL;
    if (device.manufacturer.contains("Android"))
        return "market://details?id=" + GameConstants::PREMIUM_ANDROID_APP_ID.value();
    return GameConstants::PREMIUM_GOOGLE_PLAY_APP_URL; // a page for any browser
}

} // namespace

void goPremium(const QString &from) {
    const Game &game = Game::instance();
    if (GameConstants::instance().vipShopOnly)
        return game.shopController->showVipShop(from);
    if (const QString page = storePage(); page.isEmpty())
        game.currentScreen.comingSoon("premium edition");
    else
        AddressGate::instance().open(page);
}
