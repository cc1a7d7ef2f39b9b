/*
 * Stores what two players write to each other and decides who may write at a given moment. The two
 * are separate steps under separate operations: "POST chat/" runs check(), which allows a message
 * and takes its price, while the platform's send runs send(), which stores it through say(). Both
 * work on the contacts in the shared State: their messages, how far each player has read, and when
 * each may write for free again. The callback said is optional, but quizContext must be set before
 * a check() that names a quiz.
 */
#include "accounts/Chat.h"

#include "accounts/Shapes.h"
#include "lumosdk/constants/LumoSdkErrors.h"
#include "state/Time.h"

namespace backend {

namespace {
constexpr int FREE_MESSAGE_EVERY = 24 * 3600; // seconds; the game speaks of one a day
constexpr int MESSAGES_ON_PAGE = 20;
} // namespace

void Chat::addTo(Operations &platform, Operations &game) {
    platform["POST /contact/id/*/message/get"] = [this](const Call &call) { return page(call); };
    platform["POST /contact/id/*/message/send"] = [this](const Call &call) { return send(call); };
    platform["POST /contact/id/*/message/read"] = [this](const Call &call) -> QJsonObject {
        contactOf(call).readUntil[call.player().id] = call.number("messageSentAt");
        return {};
    };
    game["GET chat/"] = [this](const Call &call) -> QJsonObject {
        const Contact &contact = _state.contact(call.player().id, call.text("opponentId"));
        return {{"meetInfo", QJsonObject{{"type", contact.metBy}, {"date", contact.metAt}, {"by", contact.a}}}};
    };
    game["POST chat/"] = [this](const Call &call) { return check(call); };
}

const Message &Chat::say(Contact &contact, const QString &from, const QString &text, const QString &stamp,
                         const QJsonObject &appData) {
    // Messages are told apart by their times.
    const double last = contact.messages.empty() ? 0 : contact.messages.back().sentAt;
    // The time is also forced to rise, since page() searches the list by it. If the last message
    // is from 50.000 and the clock says 49.900, the new one gets 50.001.
    contact.messages.push_back({std::max(exactTime(), last + 0.001), from, text, appData, stamp});
    if (said)
        said(contact);
    return contact.messages.back();
}

// An unknown contact and one between two other players are refused with the same error, so the
// answer doesn't tell which it was.
Contact &Chat::contactOf(const Call &call) {
    const auto contact = _state.contacts.find(call.id);
    if (contact == _state.contacts.end() || !contact->second.has(call.player().id))
        throw Refusal{LumoSdkErrors::INVALID_INPUT};
    return contact->second;
}

QJsonObject Chat::page(const Call &call) {
    Contact &contact = contactOf(call);
    const auto &all = contact.messages;
    // Finds the first message that is not older than the given time, so the message with exactly
    // that time is left out. A client can thus pass the time of the oldest message it has. Of 45
    // messages the first page holds numbers 25 to 44, the next 5 to 24, and the last 0 to 4 with
    // hasMore false.
    const auto end = !call.has("olderThan")
                         ? all.end()
                         : std::ranges::lower_bound(all, call.number("olderThan"), {}, &Message::sentAt);
    const auto begin = end - std::min<qsizetype>(end - all.begin(), MESSAGES_ON_PAGE);
    // Marks the whole chat as read, also when an older page was asked for, and does so before
    // nbUnread is counted below.
    if (call.flag("markAsRead") && !all.empty())
        contact.readUntil[call.player().id] = all.back().sentAt;
    QJsonArray messages;
    std::transform(begin, end, std::back_inserter(messages), shapes::message);
    return {
        {"messages", messages}, {"hasMore", begin != all.begin()}, {"nbUnread", contact.unreadBy(call.player().id)}};
}

QJsonObject Chat::send(const Call &call) {
    Contact &contact = contactOf(call);
    const QString from = call.player().id, text = call.text("data"), stamp = call.text("sentStamp");
    // A message sent again with the same stamp and text, as after a lost answer, gets the stored
    // one back and is not written twice.
    const auto sent = std::ranges::find_if(contact.messages, [&](const Message &message) {
        return message.from == from && message.stamp == stamp && message.text == text;
    });
    return {{"message", shapes::message(sent != contact.messages.end()
                                            ? *sent
                                            : say(contact, from, text, stamp, call.json("appData").toObject()))}};
}

bool Chat::isFree(const Player &player, const QString &opponent) {
    const Player *const other = _state.player(opponent);
    return player.isVip(now()) || (other && other->isVip(now())) ||
           _state.contact(player.id, opponent).freeAgain[player.id] <= now();
}

// Powerups don't count here: a player who gets "ServiceUnavailable" may still write if check() can
// take one. With a VIP on either side the state is "OK" even while some time remains.
QJsonObject Chat::permission(const Player &player, const QString &opponent) {
    const qint64 remaining = std::max(_state.contact(player.id, opponent).freeAgain[player.id] - now(), qint64(0));
    return {{"state", isFree(player, opponent) ? "OK" : "ServiceUnavailable"},
            {"limits", QJsonObject{{"TimeBetweenMessages",
                                    QJsonObject{{"interval", FREE_MESSAGE_EVERY}, {"remaining", remaining}}}}}};
}

QJsonObject Chat::check(const Call &call) {
    Player &player = call.player();
    const QString opponent = call.text("opponentId");
    // Comes before the payment, so an empty message costs neither the free one nor a powerup.
    if (call.text("message").isEmpty())
        throw Refusal{"InvalidMessage"};
    // Only a free message starts the wait anew. One written at 1000 makes the next free at 87400;
    // another at 50000 costs a powerup and leaves 87400 as it is.
    if (isFree(player, opponent))
        _state.contact(player.id, opponent).freeAgain[player.id] = now() + FREE_MESSAGE_EVERY;
    else if (player.powerups > 0)
        --player.powerups;
    else
        throw Refusal{"WrongChatStatus"};
    if (!call.has("contextQuizDate"))
        return {};
    return {{"context", quizContext(player, opponent, call.text("contextQuizDate").toLongLong())}};
}

} // namespace backend
