#include "lumosdk/services/chat/LumoTextMessage.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/datastore/Store.h"

const RecordClass LumoTextMessage::CLASS{
    "com.orbwell.lumosdk.services.chat::LumoTextMessage",
    &LumoMessage::CLASS,
};

LumoTextMessage &LumoTextMessage::createForSending(LumoChat &chat, const QString &text) {
    auto &message = Store::instance().create<LumoTextMessage>({});
    message.setDefaultsForSending(chat, text);
    return message;
}
