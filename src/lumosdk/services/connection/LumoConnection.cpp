#include "lumosdk/services/connection/LumoConnection.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/LumoChat.h"

const RecordClass LumoConnection::CLASS{
    "com.orbwell.lumosdk.services.connection::LumoConnection",
    &LumoModel::CLASS,
    {
        field("_chat", &LumoConnection::_chat),
        field("_isArchived", &LumoConnection::_isArchived, {"isArchived"}),
    },
};

void LumoConnection::setChat(LumoChat *chat) {
    changeProperty(_chat, chat);
}

void LumoConnection::remove() {
    if (_chat)
        _chat->remove();
    LumoModel::remove();
}
