/*
 * Lays out the VIP page of the shop: the status on top, the benefits under it and, for a player
 * who is no VIP, a hint. The constructor does all of that, while the player's picture and the
 * status that depends on _context wait for arrived().
 */
#include "ui/screens/shop/VipList.h"

#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "ui/fill.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/vipStatus.h"
#include "util/UIUtils.h"

namespace {

constexpr double LEFT = (UIUtils::DEFAULT_WIDTH - 606) / 2.;

} // namespace

VipList::VipList()
    : _status(add("ShopVipStatus", {LEFT, MARGIN})) {
    // The footer hangs from the measured bottom of _status, which the initializer list has added
    // by then.
    const auto benefits = add("ShopVipFooter", {LEFT, _status->bounds(this).bottom() + MARGIN});
    fill(*benefits, {{"titleTextfield", "YOUR_VIP_BENEFITS"},
                     {"challenges", "VIP_FEATURE_MORE_GAMES", "{count}",
                      QString::number(GameConstants::instance().maxDisplayedChallengesVip)},
                     {"adFree", "VIP_FEATURE_TOTALLY_AD_FREE"},
                     {"chat", "VIP_FEATURE_UNLIMITED_CHAT"},
                     {"cadenzo.description", "VIP_FEATURE_AND_MORE"}});
    if (!Game::instance().isCurrentUserVip())
        addHint("vip", "SHOP_NO_VIP_TITLE", "SHOP_NO_VIP_DESC");
}

void VipList::arrived() {
    PlayerPicture::ofUser().showIn(*_status->child<Clip>("picture"));
    registerVipShopMobileStatus(_context, *_status->child<Clip>("vipInfo"));
}
