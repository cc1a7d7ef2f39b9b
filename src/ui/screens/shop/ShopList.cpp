/*
 * Gives the tabs of the shop their common parts: balance, button for free coins and hints. A tab
 * places them in its constructor, and arrived() connects the balance to the player's coins for as
 * long as the tab is on the stage.
 */
#include "ui/screens/shop/ShopList.h"

#include "clips/Clips.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/values/PlayerNumbers.h"
#include "platform/device/DeviceFacts.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"

std::shared_ptr<Clip> ShopList::add(const char *drawing, QPointF place) {
    const auto clip = Clips::make(drawing);
    clip->x = place.x();
    clip->y = place.y();
    add(clip);
    return clip;
}

std::shared_ptr<Clip> ShopList::addBalance(QPointF place) {
    // Kept for arrived(), which writes the coins into it.
    _balance = add("MoreCoins", place);
    onTap(*_balance, "addButton", [] { Game::instance().shopController->showCashListScreen(); });
    return _balance;
}

bool ShopList::hasFreeCoins() {
    return !DeviceFacts::instance().isAmazon();
}

void ShopList::addFreeCoinsButton(double top, const QString &trackedType) {
    const auto button = add("EarnFreeCoinsButton", {(UIUtils::DEFAULT_WIDTH - 606) / 2., top});
    fill(*button, {{"textField", "FREE_COINS"}});
    onTap(*button, "", [trackedType] { Game::instance().shopController->showFreeCoins(trackedType); });
    button->visible = hasFreeCoins();
}

void ShopList::addHint(const char *picture, const QString &titleKey, const QString &textKey) {
    constexpr double GAP = 20, MIDDLE = 79;
    // Measures what is there at the time of the call, so the order of calls is the order on the
    // tab, and hints come last.
    const auto hint = add("ShopHint", {(UIUtils::DEFAULT_WIDTH - 606) / 2., bounds().bottom() + GAP});
    hint->gotoAndStop(picture);
    fill(*hint, {{"title", titleKey}, {"text", textKey}});
    stackUp({hint->child<Text>("title"), hint->child<Text>("text")}, 2, MIDDLE);
}

void ShopList::arrived() {
    // A tab that never called addBalance() has nothing to update.
    if (_balance)
        CashAmountUIManager::show(
            _context, [this](int coins) { write(*_balance, "cashValue", CashAmountUIManager::text(coins)); });
}
