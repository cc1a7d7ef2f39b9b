#pragma once
#include "lumosdk/core/RecordClass.h"

// Something that the player has done, until the platform has heard of it.
class LumoTrackingEvent final : public LumoModel {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.tracking::LumoTrackingEvent",
                                          &LumoModel::CLASS};

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    const QJsonValue &content() const { return _data; }
};
