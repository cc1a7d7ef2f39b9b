#pragma once
#include "lumosdk/core/LumoModel.h"

#include <QStringList>

class LumoChat;

// Between the signed-in user and one or more others. It owns their conversation, which has its id.
class LumoConnection : public LumoModel {
public:
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    // Where the platform has what belongs to it.
    virtual QStringList path() const = 0;
    LumoChat *chat() const { return _chat; }
    bool isArchived() const { return _isArchived; }
    // Whether there is a conversation to show in a list.
    virtual bool hasConversation() const = 0;

    void setChat(LumoChat *chat);
    void remove() override;

private:
    LumoChat *_chat = nullptr;
    bool _isArchived = false;
};
