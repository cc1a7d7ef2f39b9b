#include "lumosdk/services/shop/LumoSubscriptionItem.h"

#include "lumosdk/core/RecordClass.h"

const RecordClass LumoSubscriptionItem::CLASS{
    "com.orbwell.lumosdk.services.shop::LumoSubscriptionItem",
    &LumoShopItem::CLASS,
    {
        field("_billingPeriod", &LumoSubscriptionItem::_billingPeriod, {"billingPeriod"}),
        field("_quantity", &LumoSubscriptionItem::_quantity, {"quantity"}),
        field("_isSubscription", &LumoSubscriptionItem::_isSubscription, {"isSubscription"}),
    },
};
