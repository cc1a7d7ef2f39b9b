/*
 * Turns players, messages and contacts into the JSON that the platform's answers consist of. The
 * shapes build on each other: me() extends user(), and contact() embeds message(). They only read
 * the records, but whether somebody is a VIP depends on the time of the call.
 */
#include "accounts/Shapes.h"

#include "state/Time.h"

namespace backend {

QJsonObject shapes::user(const Player &player) {
    QJsonObject user{{"userId", player.id},
                     {"username", player.username},
                     {"firstName", player.firstName},
                     {"lastName", player.lastName},
                     {"pictureUrl", player.pictureUrl},
                     {"location", player.location},
                     {"description", player.description},
                     {"appIds", QJsonArray{APP}},
                     {"lastConnection", QJsonObject{{APP, player.lastSeen}}},
                     {"vip", QJsonObject{{"isActive", player.isVip(now())}}}};
    if (!player.facebookId.isEmpty())
        user["facebookId"] = player.facebookId;
    return user;
}

// Adds what only the players themselves may see, so this must not be used for anybody else.
QJsonObject shapes::me(const Player &player) {
    QJsonObject me = user(player);
    me["birthdate"] = player.birthdate;
    me["gender"] = player.gender;
    me["locale"] = player.locale;
    me["emails"] = QJsonArray::fromStringList(player.emails);
    // Whoever still has the name they were given hasn't chosen one yet.
    me["canEditUsername"] = player.username == player.givenUsername();
    // Replaces the "vip" of user(), so isActive has to be repeated. The end goes out as text, not
    // as a number.
    me["vip"] = QJsonObject{{"isActive", player.isVip(now())}, {"endDate", QString::number(player.vipUntil)}};
    return me;
}

QJsonObject shapes::message(const Message &message) {
    QJsonObject object{{"sentAt", message.sentAt}, {"fromUserId", message.from},
                       {"type", "text"},           {"data", message.text},
                       {"fromApp", APP},           {"status", "sent"}};
    if (!message.appData.isEmpty())
        object["appData"] = message.appData;
    return object;
}

QJsonObject shapes::contact(const Contact &contact, const QString &viewer) {
    // A chat without messages has just this count; "latestMessage" and "messages" are then missing
    // rather than empty.
    QJsonObject chat{{"nbUnread", contact.unreadBy(viewer)}};
    if (!contact.messages.empty()) {
        const QJsonObject last = message(contact.messages.back());
        chat["latestMessage"] = last;
        chat["messages"] = QJsonArray{last};
    }
    return {{"contactId", contact.id}, {"userId", contact.other(viewer)}, {"state", "live"}, {"chat", chat}};
}

QJsonObject shapes::reminders(const Player &player) {
    // Without a waiting address the object is empty; otherwise the address is both the key and the
    // content.
    if (player.waitingEmail.isEmpty())
        return {};
    return {{player.waitingEmail, QJsonObject{{"content", player.waitingEmail}, {"type", "email"}}}};
}

} // namespace backend
