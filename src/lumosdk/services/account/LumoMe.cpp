#include "lumosdk/services/account/LumoMe.h"

#include "lumosdk/core/RecordClass.h"

const RecordClass LumoMe::CLASS{
    "com.orbwell.lumosdk.services.account::LumoMe",
    &LumoUser::CLASS,
    {
        field("account", &LumoMe::_account),
    },
    {"_hasVip"},
};
