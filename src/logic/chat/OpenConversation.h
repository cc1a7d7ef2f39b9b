#pragma once
#include "logic/chat/MessagesManager.h"
#include "util/Context.h"

class Game;
class LumoChat;
class LumoMessage;
class MeetingInfoMessage;
class OpponentOnlineMessage;

// The conversation that the chat screen shows. What comes for it after its end comes to nothing, so no message and no
// number ever shows in another one.
class OpenConversation {
public:
    enum class Scroll { Keep, ToBottom };

    OpenConversation(Game &game, QString opponentId);
    ~OpenConversation();

    const QString opponentId;
    // For answers that only this conversation waits for.
    Context context;

    // Asks how the players have met, for the newest messages, and for those that come from now on.
    void load();
    Future<LumoChat *> fetchNewest();
    void fetchOlder();
    // From what is known here.
    void show(Scroll scroll);
    // The same, with all that is there above the mark of the opponent being online.
    void refresh(Scroll scroll);

    // Whether the newest messages have come since it was opened.
    bool hasNewest() const { return _hasNewest; }

private:
    std::vector<LumoMessage *> entries(const LumoChat *chat);

    Game &_game;
    MessagesManager _messagesManager;
    MeetingInfoMessage *_meeting = nullptr;
    OpponentOnlineMessage &_online;
    SlotPtr _newMessage;
    bool _hasNewest = false;
};
