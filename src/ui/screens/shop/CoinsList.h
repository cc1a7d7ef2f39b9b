#pragma once
#include "ui/screens/shop/ShopList.h"

// The player's coins, and how to earn more.
class CoinsList final : public ShopList {
public:
    CoinsList();
};
