#pragma once
#include "lumosdk/services/chat/LumoDataMessage.h"

class LumoImageMessage final : public LumoDataMessage {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoImageMessage",
                                          &LumoDataMessage::CLASS};

    explicit LumoImageMessage(QString id)
        : LumoDataMessage(std::move(id), MESSAGE_TYPE_IMAGE) {}
    const RecordClass &recordClass() const override { return CLASS; }

    int width() const { return loose::int32(getData("width")); }
    int height() const { return loose::int32(getData("height")); }
    QString provider() const { return loose::text(getData("provider")); }
};
