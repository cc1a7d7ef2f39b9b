#pragma once
#include "lumosdk/services/chat/LumoDataMessage.h"

class LumoVideoMessage final : public LumoDataMessage {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoVideoMessage",
                                          &LumoDataMessage::CLASS};

    explicit LumoVideoMessage(QString id)
        : LumoDataMessage(std::move(id), MESSAGE_TYPE_VIDEO) {}
    const RecordClass &recordClass() const override { return CLASS; }

    QString previewURL() const { return loose::text(getData("preview")["url"]); }
    int previewWidth() const { return loose::int32(getData("preview")["width"]); }
    int previewHeight() const { return loose::int32(getData("preview")["height"]); }
};
