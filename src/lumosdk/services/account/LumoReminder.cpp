#include "lumosdk/services/account/LumoReminder.h"

#include "lumosdk/core/RecordClass.h"

const RecordClass LumoReminder::CLASS{
    "com.orbwell.lumosdk.services.account::LumoReminder",
    &LumoModel::CLASS,
    {
        field("type", &LumoReminder::_type, {"type"}),
        field("deadline", &LumoReminder::_deadline, {"deadline"}),
        field("error", &LumoReminder::_error, {"error"}),
    },
};
