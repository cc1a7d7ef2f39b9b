#include "lumosdk/services/shop/LumoSubscription.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/shop/LumoSubscriptionItem.h"

const RecordClass LumoSubscription::CLASS{
    "com.orbwell.lumosdk.services.shop::LumoSubscription",
    &LumoModel::CLASS,
    {
        field("_token", &LumoSubscription::_token, {"token"}),
        field("_storeURL", &LumoSubscription::_storeURL, {"storeUrl"}),
        field("_subState", &LumoSubscription::_subState, {"state"}),
        field("_store", &LumoSubscription::_store, {"store"}),
        field("_fromAppName", &LumoSubscription::_fromAppName, {"fromAppName"}),
        field("_fromApp", &LumoSubscription::_fromApp),
        field("_nextBillDate", &LumoSubscription::_nextBillDate, {"nextBillDate"}),
        field("_quantity", &LumoSubscription::_quantity, {"quantity"}),
        field("_product", &LumoSubscription::_product),
    },
};
