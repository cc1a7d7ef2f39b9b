#pragma once
#include "logic/chat/UnsentTexts.h"
#include "logic/controller/AbstractController.h"
#include "logic/records/ChatStatus.h"

#include <list>
#include <set>

class LumoChat;
class LumoMessage;
class PvPStatus;

// Texts on their way. Each keeps to the conversation that it was written in, whatever the player looks at meanwhile.
//
// Where neither player has VIP, the game server first says whether the text may go.
class OutgoingMessages final : public AbstractController {
public:
    explicit OutgoingMessages(Game &game);

    // With the time of the quiz that it comments, if it does.
    void send(const std::shared_ptr<PvPStatus> &challenge, const QString &text, const QString &quizContext = {});
    // What the opponent's conversation shows of them.
    std::vector<LumoMessage *> to(const QString &opponentId) const;
    // Gives back what has neither arrived nor is on its way any more. To be asked once the messages are known.
    void giveBackUnsent(const QString &opponentId);
    // Whether a text to this opponent is paid for that did not arrive, so that the next one costs nothing.
    bool isPaid(const QString &opponentId) const { return _allowed.contains(opponentId); }

private:
    struct Outgoing {
        std::shared_ptr<PvPStatus> challenge;
        UnsentTexts::Text text;
        std::optional<ChatStatus> before; // restored when it fails
        LumoMessage *shown;
    };
    using Entry = std::list<Outgoing>::iterator;

    UnsentTexts unsent(const QString &opponentId) const;
    void ask(Entry entry);
    void deliver(Entry entry, const QJsonValue &context);
    void onUndelivered(Entry entry, LumoMessage &message);
    void finish(Entry entry);
    void fail(Entry entry);
    void failAllowed(Entry entry);

    std::list<Outgoing> _underWay;
    // The opponent of each text that the server has let go and that did not arrive. It would charge the next try again.
    std::multiset<QString> _allowed;
};
