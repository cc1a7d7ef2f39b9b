/*
 * A message that shows a sticker, whose id and size are all that its content holds; there is no
 * file to upload.
 */
#pragma once
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/LumoMessage.h"
#include "lumosdk/services/chat/prepared.h"

class LumoStickerMessage final : public LumoMessage {
public:
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoStickerMessage", &LumoMessage::CLASS};

    /* `messageOfKind` also takes the type "sticker" for this class, but a record created here has
       "json/sticker". */
    explicit LumoStickerMessage(QString id)
        : LumoMessage(std::move(id), MESSAGE_TYPE_STICKER) {}
    const RecordClass &recordClass() const override { return CLASS; }
    static LumoStickerMessage &createForSending(LumoChat &chat, const QString &id, int width, int height) {
        return prepared<LumoStickerMessage>(chat, QJsonObject{{"id", id}, {"width", width}, {"height", height}});
    }

    /* The id of the sticker, not of the message, which has an `id` of its own. */
    QString stickerID() const { return loose::text(getData("id")); }
    int stickerWidth() const { return loose::int32(getData("width")); }
    int stickerHeight() const { return loose::int32(getData("height")); }
};
