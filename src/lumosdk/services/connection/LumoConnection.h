#pragma once
#include "lumosdk/core/LumoModel.h"

#include <QStringList>

class LumoChat;
class LumoMultiplayerGame;
class LumoUser;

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
    // The other one, where there is only one.
    virtual LumoUser *user() const { return nullptr; }
    // At most one for each app of the family.
    const std::vector<LumoMultiplayerGame *> &games() const { return _games; }

    void setChat(LumoChat *chat);
    void addGame(LumoMultiplayerGame &game);
    void removeGame(LumoMultiplayerGame &game);
    void remove() override;

private:
    LumoChat *_chat = nullptr;
    bool _isArchived = false;
    std::vector<LumoMultiplayerGame *> _games;
};
