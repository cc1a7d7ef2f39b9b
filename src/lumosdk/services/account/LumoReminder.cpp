#include "lumosdk/services/account/LumoReminder.h"

#include "lumosdk/core/RecordClass.h"

const RecordClass LumoReminder::CLASS{
    "com.orbwell.lumosdk.services.account::LumoReminder",
    &LumoModel::CLASS,
    {
        field("_type", &LumoReminder::_type, {"type"}),
        field("_content", &LumoReminder::_content, {"content"}),
        field("_deadline", &LumoReminder::_deadline, {"deadline"}),
        field("_error", &LumoReminder::_error, {"error"}),
    },
};
