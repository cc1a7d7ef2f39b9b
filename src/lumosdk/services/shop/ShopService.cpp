#include "lumosdk/services/shop/ShopService.h"

#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/app/LumoApp.h"
#include "platform/data/Loose.h"
#include "platform/World.h"

ShopService &ShopService::instance() {
    return World::current().get<ShopService>();
}

std::vector<LumoShopItem *> ShopService::getCachedShopItems() const {
    return Store::instance().getModelsOfType<LumoShopItem>();
}

std::vector<LumoShopItem *> ShopService::getCachedPurchasedItems() const {
    return Store::instance().getModelsOfType<LumoShopItem>(&LumoShopItem::owned, true);
}

std::vector<LumoSubscriptionItem *> ShopService::getCachedSubscriptionItems() const {
    return Store::instance().getModelsOfType<LumoSubscriptionItem>();
}

template <class Item> static Item *takeItem(const QJsonObject &payload) {
    const QString id = loose::text(payload["id"]);
    if (id.isEmpty())
        return nullptr;
    auto &item = Store::instance().findOrCreate<Item>(id);
    item.take(payload);
    Store::instance().updateModel(item);
    return &item;
}

LumoShopItem *ShopService::processShopItemData(const QJsonObject &payload) {
    const bool isVipOffer = payload["type"] == LumoSubscriptionItem::TYPE_VIP_OFFER;
    return isVipOffer ? takeItem<LumoSubscriptionItem>(payload) : takeItem<LumoShopItem>(payload);
}

LumoSubscription *ShopService::processSubscription(const QJsonObject &payload) {
    const QString token = loose::text(payload["token"]);
    if (token.isEmpty())
        return nullptr;
    auto &subscription = Store::instance().findOrCreate<LumoSubscription>(token);
    subscription.take(payload);
    if (const QString app = loose::text(payload["fromAppId"]); !app.isEmpty())
        subscription.setFromApp(&Store::instance().findOrCreate<LumoApp>(app));
    if (payload.contains("productId"))
        subscription.setProduct(takeItem<LumoSubscriptionItem>({{"id", payload["productId"]}}));
    Store::instance().updateModel(subscription);
    return &subscription;
}
