/*
 * Registers the fields of the VIP record; the subscription has no further name there and can be
 * linked through setSubscription().
 */
#include "lumosdk/services/user/LumoVip.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/shop/LumoSubscription.h"

const RecordClass LumoVip::CLASS{
    "com.orbwell.lumosdk.services.user::LumoVip",
    &LumoModel::CLASS,
    {
        field("_isActive", &LumoVip::_isActive, {"isActive"}),
        field("_endDate", &LumoVip::_endDate, {"endDate"}),
        field("_subscription", &LumoVip::_subscription),
    },
};
