/*
 * Lays out the coins tab from top to bottom: balance, button for free coins, then two hints on
 * winning and spending.
 */
#include "ui/screens/shop/CoinsList.h"

CoinsList::CoinsList() {
    const auto balance = addBalance({MARGIN, MARGIN});
    // This button opens the list of coins, which is already showing here.
    balance->child("addButton")->visible = false;
    addFreeCoinsButton(balance->bounds(this).bottom() + MARGIN, "Soft Cash Shop");
    addHint("coins", "SHOP_WIN_COINS_TITLE", "SHOP_WIN_COINS_DESC");
    addHint("playlists", "SHOP_SPEND_COINS_TITLE", "SHOP_SPEND_COINS_DESC");
}
