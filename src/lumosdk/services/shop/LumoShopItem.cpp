#include "lumosdk/services/shop/LumoShopItem.h"

#include "lumosdk/core/RecordClass.h"

const RecordClass LumoShopItem::CLASS{
    "com.orbwell.lumosdk.services.shop::LumoShopItem",
    &LumoModel::CLASS,
    {
        field("_store", &LumoShopItem::_store, {"store", "storeName"}),
        field("_storeID", &LumoShopItem::_storeID, {"storeId"}),
        field("_title", &LumoShopItem::_title, {"title"}),
        field("_description", &LumoShopItem::_description, {"description"}),
        field("_type", &LumoShopItem::_type, {"type"}),
        field("_previewURL", &LumoShopItem::_previewURL, {"previewUrl"}),
        field("_appData", &LumoShopItem::_appData),
        field("_price", &LumoShopItem::_price, {"price"}),
        field("_owned", &LumoShopItem::_owned, {"owned"}),
    },
};
