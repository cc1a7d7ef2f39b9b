#pragma once
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/chat/LumoMessage.h"

// Stands in a conversation below what was there when it was opened. Shown while the opponent is online.
class OpponentOnlineMessage final : public LumoMessage {
public:
    explicit OpponentOnlineMessage(QString id)
        : LumoMessage(std::move(id), {}) {}
    static OpponentOnlineMessage &createForDisplaying() { return Store::instance().create<OpponentOnlineMessage>({}); }
};
