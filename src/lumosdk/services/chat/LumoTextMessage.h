/*
 * A message whose content is a plain string and not an object, so nothing is looked up by key.
 */
#pragma once
#include "lumosdk/services/chat/LumoMessage.h"

class LumoTextMessage : public LumoMessage {
public:
    static const RecordClass CLASS;

    explicit LumoTextMessage(QString id)
        : LumoMessage(std::move(id), MESSAGE_TYPE_TEXT) {}
    const RecordClass &recordClass() const override { return CLASS; }
    // For `ChatService::sendMessage`.
    static LumoTextMessage &createForSending(LumoChat &chat, const QString &text);

    // Empty if the content is not a string.
    virtual QString text() const { return content().toString(); }
};
