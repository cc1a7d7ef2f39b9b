#include "lumosdk/services/account/LumoAccount.h"

#include "lumosdk/core/RecordClass.h"

const RecordClass LumoAccount::CLASS{
    "com.orbwell.lumosdk.services.account::LumoAccount",
    &LumoModel::CLASS,
    {
        field("authToken", &LumoAccount::_authToken, {"authToken"}),
    },
};
