#include "lumosdk/services/user/LumoUser.h"

#include "lumosdk/core/RecordClass.h"

const RecordClass LumoUser::CLASS{
    "com.orbwell.lumosdk.services.user::LumoUser",
    &LumoModel::CLASS,
    {
        field("_hasVip", &LumoUser::_hasVip),
        field("deleted", &LumoUser::_deleted, {"isDeleted"}),
    },
};
