#pragma once
#include "lumosdk/services/chat/LumoDataMessage.h"
#include "lumosdk/services/chat/prepared.h"

class LumoAudioMessage final : public LumoDataMessage {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoAudioMessage",
                                          &LumoDataMessage::CLASS};

    explicit LumoAudioMessage(QString id)
        : LumoDataMessage(std::move(id), MESSAGE_TYPE_AUDIO) {}
    const RecordClass &recordClass() const override { return CLASS; }
    static LumoAudioMessage &createForSending(LumoChat &chat, const QString &localURL, int lengthMS) {
        const QJsonObject content{{"lengthMS", lengthMS}};
        auto &message = prepared<LumoAudioMessage>(chat, content);
        message.setFiles({{"contentType", "audio/wav"}, {"contentMeta", content}}, localURL);
        return message;
    }

    int lengthMS() const { return loose::int32(getData("lengthMS")); }
};
