#pragma once
#include "lumosdk/services/chat/LumoDataMessage.h"

class LumoAudioMessage final : public LumoDataMessage {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoAudioMessage",
                                          &LumoDataMessage::CLASS};

    explicit LumoAudioMessage(QString id)
        : LumoDataMessage(std::move(id), MESSAGE_TYPE_AUDIO) {}
    const RecordClass &recordClass() const override { return CLASS; }

    int lengthMS() const { return loose::int32(getData("lengthMS")); }
};
