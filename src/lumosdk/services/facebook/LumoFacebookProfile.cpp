/*
 * Lists the two fields that this record adds to `LumoProfile`; `_installed` names a payload key,
 * while `_updateTime` has none.
 */
#include "lumosdk/services/facebook/LumoFacebookProfile.h"

#include "lumosdk/core/RecordClass.h"

const RecordClass LumoFacebookProfile::CLASS{
    "com.orbwell.lumosdk.services.facebook::LumoFacebookProfile",
    &LumoProfile::CLASS,
    {
        field("_updateTime", &LumoFacebookProfile::_updateTime),
        field("_installed", &LumoFacebookProfile::_installed, {"installed"}),
    },
};
