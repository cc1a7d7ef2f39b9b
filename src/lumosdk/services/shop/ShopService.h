#pragma once
#include "lumosdk/services/shop/LumoSubscription.h"
#include "lumosdk/services/shop/LumoSubscriptionItem.h"

#include <vector>

// What the platform's shop offers, and what the signed-in user has of it.
class ShopService {
public:
    static ShopService &instance();

    // Without the offers of VIP time, which are told apart.
    std::vector<LumoShopItem *> getCachedShopItems() const;
    std::vector<LumoShopItem *> getCachedPurchasedItems() const;
    std::vector<LumoSubscriptionItem *> getCachedSubscriptionItems() const;

    // Each takes a payload in; none without an id.
    LumoShopItem *processShopItemData(const QJsonObject &payload);
    LumoSubscription *processSubscription(const QJsonObject &payload);
};
