#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/ChatStatus.h"

#include <list>
#include <map>

class LumoChat;
class LumoMessage;
class LumoTextMessage;
class PvPStatus;

// The texts that the player has sent to opponents, from the tap on "Send" until they stand in the chat or in the line
// where the player writes. How far each of them is, only this class knows:
//
// | state        | what the chat shows                    | how it goes on                                          |
// |--------------|----------------------------------------|---------------------------------------------------------|
// | on its turn  | the bubble that `to` tells of          | after the one before, so they arrive in their order     |
// | asking       | the same                               | the game server lets it go, for a price, or refuses it  |
// | sending      | the same, until the platform tells of  | the platform takes it, or the newest messages tell what |
// |              | the message by whichever way           | has become of it                                        |
// | delivered    | the message itself                     |                                                         |
// | kept         | nothing                                | `giveBack` puts it back into the line                   |
// | in the line  | the line itself, in this chat          | the player sends or deletes it                          |
//
// With neither player VIP, a message has to be let go; one that was, or may have been, and did not arrive, has paid for
// the next. All of this is kept on the device until a text is delivered, so a log-out or the end of the program loses
// neither texts nor what was paid for them. What was never sent is kept only while the program runs.
class OutgoingMessages final : public AbstractController {
public:
    explicit OutgoingMessages(Game &game);

    // With the time of the quiz that it comments, if it does. The power-up, if it costs one, goes as the server is
    // asked.
    void send(const std::shared_ptr<PvPStatus> &challenge, const QString &words, const QString &quizContext = {},
              bool costsPowerUp = false);
    // What the player has typed into the line by now; nothing once it is empty.
    void write(const QString &opponentId, const QString &words, const QString &quizContext = {});
    // What the opponent's conversation shows of those on their way.
    std::vector<LumoMessage *> to(const QString &opponentId);
    // Puts what stood in the line, or did not arrive, back into the line of the open chat, if there is room.
    void giveBack(const QString &opponentId);
    // Whether the next text to this opponent is paid for by one that did not arrive.
    bool isPaid(const QString &opponentId);

private:
    struct Price {
        std::optional<ChatStatus> before; // restored when nothing is bought for it
        bool isPowerUp;
    };
    struct Payment {
        bool isMade = false;    // the server has let a text go
        QJsonObject asked = {}; // or may have: it was asked with this form, and charges once for it
        explicit operator bool() const { return isMade || !asked.isEmpty(); }
    };
    struct Way {
        std::shared_ptr<PvPStatus> challenge;
        LumoMessage *shown;
        Price price;
        bool hasBegun = false;
        LumoTextMessage *sent = nullptr; // once the platform is to take it
    };
    struct Text {
        QString words;       // none when only the payment is left
        QString quizContext; // of the quiz that it comments
        Payment payment = {};
        std::optional<double> sentAfter = {}; // the time of the newest message, once the platform may have the text
        std::optional<Way> way = {};          // while it is on its way
        bool isInLine = false;                // the first of all then
        bool wasSent = true;
    };
    using Texts = std::list<Text>;

    Texts &textsTo(const QString &opponentId);
    void keep(const QString &opponentId);
    static Texts::iterator findPayment(Texts &texts);
    static Texts::iterator findNext(Texts &texts);

    void sendNext(const QString &opponentId);
    void ask(Text &text);
    void deliver(Text &text, const QJsonValue &context);
    void lookFor(Text &text);
    void finish(Text &text);
    void fail(Text &text);
    void goOn(const QString &opponentId);

    std::map<QString, Texts> _texts; // by opponent, in the order of writing
};
