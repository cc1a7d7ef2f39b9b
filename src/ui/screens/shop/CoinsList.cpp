#include "ui/screens/shop/CoinsList.h"

CoinsList::CoinsList() {
    const auto balance = addBalance({MARGIN, MARGIN});
    balance->child("addButton")->visible = false;
    addFreeCoinsButton(balance->bounds(this).bottom() + MARGIN, "Soft Cash Shop");
}
