#pragma once
#include "ui/chat/messages/ChatElement.h"

class GameLumoContextData;
class LumoMessage;
class PvPStatus;

// What one of the two players says, in a bubble beside their picture. What comments a quiz stands on a card, which
// tells how the quiz went.
class ChatSlot : public ChatElement {
public:
    // Sent upwards by the button of such a card.
    static inline const QByteArray SHOW_STATS = "SHOW_STATS";

    ChatSlot(bool isUser, const LumoMessage &message, const QString &playername, const QString &opponentName,
             const PvPStatus &challenge);

protected:
    static constexpr double TEXT_WIDTH = 400;

    explicit ChatSlot(bool isUser);

    // What is shown of it.
    static QString wordsOf(const LumoMessage &message);
    // A field in the bubble.
    std::shared_ptr<Text> addText(const QString &text, double left, double width);
    // As large as a bubble round this text is at least.
    static QSizeF sizeAround(const Text &text);
    // The bubble round what lies in it by now, the picture beside it, and the time below.
    void finish(QSizeF size, const PvPStatus &challenge, double sentAt, const QString &fromApp = {});

    const bool _isUser;
    const NodePtr _bubble = std::make_shared<Node>();

private:
    void addQuizCard(const GameLumoContextData &context, const QString &opponentName);

    const NodePtr _message = addNew<Node>(); // the bubble and the picture
};
