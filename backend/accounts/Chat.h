#pragma once
#include "Call.h"

namespace backend {

// What two players write to each other. The platform keeps the messages; the game server says who may write.
class Chat {
public:
    explicit Chat(State &state)
        : _state(state) {}
    void addTo(Operations &platform, Operations &game);

    const Message &say(Contact &contact, const QString &from, const QString &text, const QString &stamp = {},
                       const QJsonObject &appData = {});
    // Told of each message as it is written.
    std::function<void(const Contact &contact)> said;
    // Whether the player may write now, and when again.
    QJsonObject permission(const Player &player, const QString &opponent);

    // What a message about a quiz carries along, from the side of the player who writes it.
    std::function<QJsonObject(const Player &player, const QString &opponent, qint64 createdAt)> quizContext;

private:
    Contact &contactOf(const Call &call);
    QJsonObject page(const Call &call);
    QJsonObject send(const Call &call);
    QJsonObject check(const Call &call);
    bool isFree(const Player &player, const QString &opponent);

    State &_state;
};

} // namespace backend
