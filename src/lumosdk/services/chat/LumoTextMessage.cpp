/*
 * Registers the text message as a kind of message and makes new ones, whose content is the bare
 * string.
 */
#include "lumosdk/services/chat/LumoTextMessage.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/prepared.h"

const RecordClass LumoTextMessage::CLASS{
    "com.orbwell.lumosdk.services.chat::LumoTextMessage",
    &LumoMessage::CLASS,
};

LumoTextMessage &LumoTextMessage::createForSending(LumoChat &chat, const QString &text) {
    return prepared<LumoTextMessage>(chat, text);
}
