#pragma once
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/LumoMessage.h"

// A message whose content is a file.
class LumoDataMessage : public LumoMessage {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoDataMessage", &LumoMessage::CLASS};

    using LumoMessage::LumoMessage;
    const RecordClass &recordClass() const override { return CLASS; }

    QString url() const { return loose::text(getData("url")); }
};
