/*
 * Answers the platform's questions about other users: single look-ups, a search by identifier, and
 * lists of suggestions. The handlers read players and contacts from the shared State and leave the
 * JSON to shapes. What a viewer gets depends on their relation to the other: themselves in full, a
 * contact with its chat, a stranger with the public fields. The handlers keep references to state
 * and facebook, so both must outlive the operations.
 */
#include "accounts/People.h"

#include "accounts/Shapes.h"
#include "lumosdk/constants/LumoSdkErrors.h"

namespace backend {

namespace {

// A user, who is a contact too when the one who asks knows them.
QJsonObject seenBy(State &state, const Player &viewer, const Player &other) {
    QJsonObject user = other.id == viewer.id ? shapes::me(other) : shapes::user(other);
    // The fields of the contact are laid over those of the user, with the chat among them. The
    // object known lives in the loop's head so that it lasts for the whole loop.
    if (const Contact *contact = state.findContact(viewer.id, other.id))
        for (const QJsonObject known = shapes::contact(*contact, viewer.id); const QString &key : known.keys())
            user[key] = known[key];
    return user;
}

// "email_ann@x.org", "facebookId_12", or the name alone.
bool isMeant(const Player &player, const QString &identifier) {
    // 6 is the length of "email_". An address that still waits to be verified counts as well, so
    // its owner can be found before that.
    if (identifier.startsWith("email_"))
        return player.emails.contains(identifier.mid(6)) || player.waitingEmail == identifier.mid(6);
    if (const QString prefix = "facebookId_"; identifier.startsWith(prefix))
        return player.facebookId == identifier.mid(prefix.size());
    return player.username == identifier;
}

// Results are keyed by id, so somebody who is meant by two identifiers, say a name and an address,
// appears once. Unknown names and Facebook ids are left out without an error.
QJsonObject search(const Call &call, State &state) {
    const Player &player = call.player();
    QJsonObject users, contacts;
    for (const QString &identifier : call.list("usernames") + call.list("identifiers")) {
        const Player *found = state.find([&](const Player &other) { return isMeant(other, identifier); });
        // Players who search for themselves are shown as such and get no contact, since a contact
        // needs two.
        if (found && found->id == player.id) {
            users[player.id] = shapes::me(player);
        } else if (found) {
            // How they met is decided for the whole call: if it has "usernames", "login" also goes
            // for those found through "identifiers".
            const Contact &contact = state.contact(player.id, found->id, call.has("usernames") ? "login" : "email");
            users[found->id] = shapes::user(*found);
            contacts[contact.id] = shapes::contact(contact, player.id);
        } else if (!found && identifier.startsWith("email_")) { // somebody who can still be invited
            // There is no user to refer to, so the identifier itself serves as the key and as the
            // contact's id.
            contacts[identifier] = QJsonObject{{"contactId", identifier}, {"viaUserIdentifier", identifier}};
        }
    }
    return {{"user", users}, {"contact", contacts}};
}

// Players who have joined and share no contact with this one, at most ten, in the order of
// state.players. The pointers lead into that container, so they are for use at once and not for
// keeping.
std::vector<const Player *> strangers(State &state, const Player &player) {
    constexpr size_t MOST = 10;
    std::vector<const Player *> found;
    for (const auto &[id, other] : state.players)
        if (other.hasJoined && id != player.id && !state.findContact(player.id, id) && found.size() < MOST)
            found.push_back(&other);
    return found;
}

} // namespace

void addPeople(Operations &platform, State &state, const Facebook &facebook) {
    platform["POST /user/get"] = [&](const Call &call) -> QJsonObject {
        QJsonObject users;
        // Unknown ids are skipped, so the answer may hold fewer users than were asked for. The
        // look-up of a single user below refuses instead.
        for (const QString &id : call.list("userIds"))
            if (const Player *other = state.player(id))
                users[id] = seenBy(state, call.player(), *other);
        return {{"users", users}};
    };
    platform["POST /user/*/get"] = [&](const Call &call) {
        if (const Player *other = state.player(call.id))
            return seenBy(state, call.player(), *other);
        throw Refusal{LumoSdkErrors::USER_NOT_FOUND};
    };
    platform["POST /user/search"] = [&](const Call &call) { return search(call, state); };
    // Nothing of the report is kept.
    platform["POST /user/*/report"] = [](const Call &call) {
        call.player();
        return QJsonObject();
    };
    platform["POST /contact/suggestion/list"] = [&](const Call &call) -> QJsonObject {
        QJsonObject suggested;
        for (const Player *other : strangers(state, call.player()))
            suggested[other->id] = shapes::user(*other);
        return {{"suggested", suggested}};
    };
    // Friends at Facebook who play the music quiz, and not yet this one.
    platform["GET /contact/suggestion/list"] = [&](const Call &call) -> QJsonObject {
        constexpr qsizetype MOST = 10;
        QJsonArray suggested;
        // A player who isn't connected to Facebook gets an empty list, and the friends aren't
        // asked for at all.
        const QJsonArray others = call.player().facebookId.isEmpty() ? QJsonArray() : facebook.friends(false);
        for (const QJsonValue &person : others)
            if (suggested.size() < MOST)
                suggested << QJsonObject{{"facebookId", person["id"]},
                                         {"firstName", person["first_name"]},
                                         {"lastName", person["last_name"]},
                                         {"pictureUrl", person["picture"]["data"]["url"]}};
        return {{"suggested", suggested}};
    };
    platform["GET /contact/list"] = [&](const Call &call) -> QJsonObject {
        QJsonArray users;
        // Nobody is listed twice by the two loops, since strangers() leaves out everybody with
        // whom there is a contact.
        for (const auto &[id, contact] : state.contacts)
            if (contact.has(call.player().id))
                users << shapes::user(state.players[contact.other(call.player().id)]);
        for (const Player *other : strangers(state, call.player())) // here everybody has friends to play with
            users << shapes::user(*other);
        return {{"users", users}};
    };
}

} // namespace backend
