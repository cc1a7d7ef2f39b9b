#pragma once
#include "lumosdk/datastore/Store.h"

class LumoChat;

// A new message from the signed-in user, for `ChatService::sendMessage`.
template <class Kind> Kind &prepared(LumoChat &chat, const QJsonValue &content) {
    auto &message = Store::instance().create<Kind>({});
    message.setDefaultsForSending(chat, content);
    return message;
}
