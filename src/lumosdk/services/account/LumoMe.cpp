/*
 * Describes the signed-in user's own fields on top of those of LumoUser. _account and _vip have no
 * payload key, because AccountRecords sets them from records of their own.
 */
#include "lumosdk/services/account/LumoMe.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/user/LumoVip.h"

const RecordClass LumoMe::CLASS{
    "com.orbwell.lumosdk.services.account::LumoMe",
    &LumoUser::CLASS,
    {
        field("_account", &LumoMe::_account),
        field("_vip", &LumoMe::_vip),
        field("_purchasedItems", &LumoMe::_purchasedItems, {"purchasedItems"}),
        field("_isAnonymous", &LumoMe::_isAnonymous, {"isAnonymous"}),
    },
    {"_hasVip", "_duos"},
};

void LumoMe::setVip(LumoVip *vip) {
    changeProperty(_vip, vip);
}
