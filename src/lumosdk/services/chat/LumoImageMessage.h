/*
 * A message that shows an image, with its size and provider kept in the content and its file
 * handled by the base class.
 */
#pragma once
#include "lumosdk/services/chat/LumoDataMessage.h"

class LumoImageMessage final : public LumoDataMessage {
public:
    // Read when the message is made, for the size in its content, and again when the file is
    // uploaded. A change in between makes the two differ.
    static inline int maxWidth = -1, maxHeight = -1; // for the upload; -1 is no limit
    static inline const RecordClass CLASS{"com.orbwell.lumosdk.services.chat::LumoImageMessage",
                                          &LumoDataMessage::CLASS};

    explicit LumoImageMessage(QString id)
        : LumoDataMessage(std::move(id), MESSAGE_TYPE_IMAGE) {}
    const RecordClass &recordClass() const override { return CLASS; }
    static LumoImageMessage &createForSending(LumoChat &chat, const QString &localURL, int width, int height,
                                              const QString &provider = {});

    int width() const { return loose::int32(getData("width")); }
    int height() const { return loose::int32(getData("height")); }
    QString provider() const { return loose::text(getData("provider")); }
};
