#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/PresetMessage.h"

#include <map>
#include <optional>

class ChatController final : public AbstractController {
public:
    explicit ChatController(Game &game);

    // The context goes along with the first message, when it comments a quiz.
    void showChat(const QString &opponentId, const QString &additionalContext = {});
    // Shows once more what is known of the open conversation.
    void refreshMessagesForCurrentOpponent();
    // A notification has told of a message from this user of the platform.
    void refreshMessagesFromNotif(const QString &senderId);

    // Reminds an opponent of their turn. A text that the player has picked goes through the game server alone.
    void nudgeUser(const QString &opponentId) { sendNudge(opponentId); }
    void onNudgeMessageSelected(const QString &opponentId, const PresetMessage &message) {
        sendNudge(opponentId, &message);
    }

    std::map<QString, qint64> nudgedFriends; // by opponent: when the player has nudged them, in seconds since 1970
    // When that last went out through the social network, by the clock. The network's app had the screen meanwhile.
    std::optional<double> lastNudgeTimestamp;

private:
    void sendNudge(const QString &opponentId, const PresetMessage *message = nullptr);

    QString _currentOpponentId;
};
