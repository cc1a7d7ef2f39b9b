#pragma once
#include "logic/chat/OutgoingMessages.h"
#include "logic/records/PresetMessage.h"

#include <map>

class OpenConversation;

// What the player and one opponent write to each other, between their turns.
class ChatController final : public AbstractController {
public:
    explicit ChatController(Game &game);
    ~ChatController();

    // The context goes along with the first message, when it comments a quiz.
    void showChat(const QString &opponentId, const QString &additionalContext = {});
    // The same screen, with the numbers of the two players.
    void showStats(const QString &opponentId);
    void leaveChat(const QString &opponentId);
    // None while another one is open.
    OpenConversation *openConversationWith(const QString &opponentId) const;

    // Shows once more what is known of the open conversation. With an id, only if it is that opponent's.
    void refreshMessages(const QString &checkOpponentId = {});
    void refreshMessagesForCurrentOpponent();
    // A notification has told of a message from this opponent.
    void refreshMessagesFromNotif(const QString &opponentId);
    void fetchOldMessage();
    void markMsgAsRead(const QString &opponentId);

    // In the state in which the player may write, from the screen of that name.
    void sendMessage(const std::shared_ptr<PvPStatus> &challenge, const QString &messageText, const QString &chatState,
                     const QString &quizContext = {}, const QString &screen = {});
    OutgoingMessages outgoing{_game};

    // Hands them to the open conversation's screen.
    void getStats(const std::shared_ptr<PvPStatus> &challenge);

    // Reminds an opponent of their turn. A text that the player has picked goes through the game server alone.
    void nudgeUser(const QString &opponentId) { sendNudge(opponentId); }
    void onNudgeMessageSelected(const QString &opponentId, const PresetMessage &message) {
        sendNudge(opponentId, &message);
    }

    // Ready-made texts to begin a conversation with.
    std::vector<PresetMessage> getConversationStarterMessages() const;
    bool hasConversationStarterMessagesReady() const;
    void updateConversationStarterMessages();

    std::map<QString, qint64> nudgedFriends; // by opponent: when the player has nudged them, in seconds since 1970
    // When that last went out through the social network, by the clock. The network's app had the screen meanwhile.
    std::optional<double> lastNudgeTimestamp;

private:
    void sendNudge(const QString &opponentId, const PresetMessage *message = nullptr);
    void open(const QString &opponentId);

    std::unique_ptr<OpenConversation> _conversation;
};
