#pragma once
#include "state/Saved.h"

#include <algorithm>

namespace backend {

struct Message {
    double sentAt = 0; // seconds with a fraction, unique in its chat
    QString from, text;
    QJsonObject appData;
    QString stamp; // by which the sender's device knows it again

    void fields(auto field) {
        field("sentAt", sentAt);
        field("from", from);
        field("text", text);
        field("appData", appData);
        field("stamp", stamp);
    }
};

// Two people who know each other, and what they have written.
struct Contact {
    QString id, a, b;
    QString metBy; // "random", "login", "email" and so on
    qint64 metAt = 0;
    std::vector<Message> messages = {};
    std::map<QString, double> readUntil = {}; // by player
    std::map<QString, qint64> freeAgain = {}; // when each may write the next message that costs nothing

    bool has(const QString &player) const { return a == player || b == player; }
    const QString &other(const QString &player) const { return a == player ? b : a; }
    int unreadBy(const QString &player) const {
        const auto read = readUntil.find(player);
        const double until = read == readUntil.end() ? 0 : read->second;
        return int(std::ranges::count_if(
            messages, [&](const Message &message) { return message.from != player && message.sentAt > until; }));
    }

    void fields(auto field) {
        field("id", id);
        field("a", a);
        field("b", b);
        field("metBy", metBy);
        field("metAt", metAt);
        field("messages", messages);
        field("readUntil", readUntil);
        field("freeAgain", freeAgain);
    }
};

} // namespace backend
