/*
 * Turns the platform's answers about contacts into records of the store, and keeps the list of
 * suggested contacts itself. Contacts go through `takeContacts`, which takes the users in before
 * `processDuoData` ties each contact to its user, chat and games. Users who come without a name
 * are gathered by `findUser` and asked for together in a later turn. `reset` forgets the
 * suggestions and who was asked for, but leaves the records in the store alone.
 */
#include "lumosdk/services/connection/DuoService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/game/MultiplayerGameService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/UserService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

#include <QStringBuilder>

namespace {

// The user id `42` gives `lumoId_42`.
QString accountIdentifier(const QString &userId) {
    return QLatin1StringView(LumoDuo::ID_PREFIX) % userId;
}

} // namespace

DuoService &DuoService::instance() {
    return World::current().get<DuoService>();
}

DuoService::Duos DuoService::getCachedDuos() const {
    return Store::instance().getModelsOfType<LumoDuo>();
}

// Compares the whole identifier, so a contact that goes by `email_` or another prefix is not found
// here, even if its user is known.
LumoDuo *DuoService::getCachedDuoById(const QString &userId) const {
    const auto duos = getCachedDuos();
    const auto found = std::ranges::find(duos, accountIdentifier(userId), &LumoDuo::viaUserIdentifier);
    return found == duos.end() ? nullptr : *found;
}

// Filters its own list of the cached users; those without a contact drop out as well.
DuoService::Users DuoService::getCachedDisplayedContactList() const {
    Users users = UserService::instance().getCachedUsers();
    std::erase_if(users, [](const LumoUser *user) {
        const LumoDuo *duo = user->defaultDuo();
        return !duo || duo->isBlocking() || duo->isArchived();
    });
    return users;
}

DuoService::Users DuoService::getBlockedContactList() const {
    Users users = UserService::instance().getCachedUsers();
    std::erase_if(users, [](const LumoUser *user) { return !user->blocking(); });
    return users;
}

Future<DuoService::Duos> DuoService::getDuos(bool includeChats, bool includeLastConnection) {
    QJsonObject payload;
    if (includeChats)
        payload["includeChats"] = "true";
    if (includeLastConnection)
        payload["includeLastConnection"] = "true";
    return LumoSDKRequest::call("/contact/list", payload).map([this](const QJsonObject &answer) {
        return takeContacts(answer["users"], answer["contacts"]);
    });
}

// An empty list of ids fails here, without a request.
Future<DuoService::Duos> DuoService::getDuosFromIds(bool includeUserData, const QStringList &ids) {
    if (ids.isEmpty())
        return Future<Duos>::failed();
    const QJsonObject payload{{"contactIds", QJsonArray::fromStringList(ids)}, {"includeUserData", includeUserData}};
    return LumoSDKRequest::call("/contact/get", payload).map([this](const QJsonObject &answer) {
        return takeContacts(answer["user"], answer["contact"]);
    });
}

// Uses the same request as `getDuosFromIds`, but with an identifier in place of the ids. The
// signals go out before the caller gets the contact.
Future<LumoDuo *> DuoService::createDuoFromId(const QString &identifier, bool includeUserData) {
    const QJsonObject payload{{"identifier", identifier}, {"includeUserData", includeUserData}};
    return LumoSDKRequest::call("/contact/get", payload).map([this](const QJsonObject &answer) {
        const Duos duos = takeContacts(answer["user"], answer["contact"]);
        LumoSignalQueue::instance().releaseSignalDispatchQueue();
        return duos.empty() ? nullptr : duos.front();
    });
}

// The users have to come first: `processDuoData` looks them up, and for one not yet known it would
// make a bare record and might ask for the name in another request.
DuoService::Duos DuoService::takeContacts(const QJsonValue &users, const QJsonValue &contacts) {
    processMultipleModelsWithData(
        users, "userId", [](const QJsonObject &payload) { return UserService::instance().processUserData(payload); });
    return processMultipleModelsWithData(contacts, "contactId",
                                         [this](const QJsonObject &payload) { return processDuoData(payload); });
}

// Completes without a request when the contact is already in the wanted state. Otherwise the state
// changes only after the platform has agreed, and unblocking leads to `live`. The handler holds
// `duo` by reference, so the record has to outlive the request.
Future<QJsonObject> DuoService::setBlocking(LumoDuo &duo, bool isBlocking) {
    if (duo.isBlocking() == isBlocking)
        return Future<QJsonObject>::completed();
    return LumoSDKRequest::call({"contact", "id", duo.id(), isBlocking ? "block" : "unblock"})
        .onSuccess([&duo, isBlocking] {
            duo.setState(isBlocking ? LumoDuo::CONTACT_STATE_BLOCKING : LumoDuo::CONTACT_STATE_LIVE);
            Store::instance().updateModel(duo);
            LumoSignalQueue::instance().releaseSignalDispatchQueue();
        });
}

bool DuoService::isUserSuggested(const LumoUser &user) const {
    return std::ranges::count(_suggestedContacts, &user) > 0;
}

// The new count is stored before the signal, so a listener that reads it back gets the new one.
// The same count again tells nobody.
void DuoService::setSuggestedContactsCount(int count) {
    if (std::exchange(_suggestedContactsCount, count) != count)
        updatedSuggestedContactsCount.dispatch(count);
}

Future<DuoService::Users> DuoService::fetchSuggestedContacts() {
    return LumoSDKRequest::call("/contact/suggestion/list").map([this](const QJsonObject &answer) {
        return takeSuggestions(answer);
    });
}

void DuoService::removeSuggestedContact(const LumoUser &user) {
    if (std::erase(_suggestedContacts, &user) == 0)
        return;
    setSuggestedContactsCount(int(_suggestedContacts.size()));
    // Listeners get a copy, so one that removes a further contact does not change the list that
    // the others are given.
    updatedSuggestedContacts.dispatch(Users(_suggestedContacts));
}

// The answer is taken as the complete new list of suggestions, just like that of
// `fetchSuggestedContacts`.
Future<QJsonObject> DuoService::ignoreSuggestedContact(const LumoUser &user) {
    if (!isUserSuggested(user))
        return Future<QJsonObject>::failed(LumoSdkErrors::NOT_A_SUGGESTED_CONTACT);
    return LumoSDKRequest::call({"contact", "suggestion", user.id(), "delete"})
        .onSuccess([this](const QJsonObject &answer) { takeSuggestions(answer); });
}

// Merges the answer into the list without disturbing its order: who is no longer named drops out,
// who is new goes to the end. With A, B, C here and C, D, A in the answer, B is erased and D
// appended, which leaves A, C, D.
DuoService::Users DuoService::takeSuggestions(const QJsonObject &answer) {
    const Users named = processMultipleModelsWithData(answer["suggested"], "userId", [](const QJsonObject &payload) {
        return UserService::instance().processUserData(payload);
    });
    // Serves twice: to tell who is new, and at the end whether the list has changed at all.
    const Users before = _suggestedContacts;
    std::erase_if(_suggestedContacts,
                  [known = std::set(named.begin(), named.end())](LumoUser *user) { return !known.contains(user); });
    // `insert` reports true only the first time, so a user whom the answer names twice is still
    // appended once.
    std::ranges::copy_if(
        named, std::back_inserter(_suggestedContacts),
        [known = std::set(before.begin(), before.end())](LumoUser *user) mutable { return known.insert(user).second; });
    if (_suggestedContacts != before)
        updatedSuggestedContacts.dispatch(_suggestedContacts);
    setSuggestedContactsCount(int(_suggestedContacts.size()));
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
    return _suggestedContacts;
}

Future<QJsonObject> DuoService::reportUser(const LumoUser &user, const QString &reason) const {
    return LumoSDKRequest::call({"user", user.id(), "report"}, {{"reason", reason}});
}

// Without a signed-in user, a contact id, or at least one of the two words about the other side,
// it returns null before it touches the store. The contact is linked to its user and identifiers
// first, then takes the payload's own fields, then its chat and games.
LumoDuo *DuoService::processDuoData(const QJsonObject &payload) {
    const LumoMe *me = Lumo::me();
    const QString id = idOf(payload, u"contactId");
    if (!me || id.isEmpty())
        return nullptr;
    const QString via = loose::text(payload[u"viaUserIdentifier"]), userId = loose::text(payload[u"userId"]);
    if (via.isEmpty() && userId.isEmpty())
        return nullptr;
    auto &duo = Store::instance().findOrCreate<LumoDuo>(id);
    LumoUser *user = findUser(userId.isEmpty() ? LumoUser::PLACEHOLDER + via : userId);
    // The former user has to be read before `setUser` replaces it. If it kept the contact, the
    // same contact would hang on two users.
    if (LumoUser *const former = duo.user(); former && former != user) { // known by an address only, until now
        former->removeDuo(duo);
        Store::instance().updateModel(*former);
    }
    duo.setUser(*user);
    duo.setViaMeIdentifier(payload.contains(u"viaMeIdentifier") ? loose::text(payload[u"viaMeIdentifier"])
                                                                : accountIdentifier(me->id()));
    // An identifier in the payload wins. Without one, the contact keeps what it has, and only a
    // contact that has none gets one made from the user's id.
    if (!via.isEmpty())
        duo.setViaUserIdentifier(via);
    else if (duo.viaUserIdentifier().isEmpty())
        duo.setViaUserIdentifier(accountIdentifier(user->id()));
    if (user->addDuo(duo))
        Store::instance().updateModel(*user);
    duo.take(payload);
    duo.setChat(ChatService::instance().processChatData(payload[u"chat"].toObject(), duo));
    const QJsonArray games = payload[u"games"].toArray();
    for (const QJsonValue &game : games)
        MultiplayerGameService::instance().takeGame(game.toObject(), duo, {}, "DuoService.processDuoData");
    // Comes last, when user, identifiers, chat and games are all in place.
    Store::instance().updateModel(duo);
    return &duo;
}

LumoUser *DuoService::findUser(const QString &id) {
    auto &users = UserService::instance();
    LumoUser *user = users.getCachedUserById(id);
    if (!user || !user->profile()) // an app's own data may have made the record
        user = users.processUserData({{"userId", id}});
    // The insertion is tested last, so an id is noted only if its name is really missing. Each id
    // is asked for once until `reset`, even if the answer brings no name.
    if (user->isLumoUserCreated() && user->profile()->userName().isEmpty() && _asked.insert(id).second) {
        // Only the first id in an empty list sets the timer; those that follow before it fires
        // join the same request. Three nameless users in one answer cost one call of `getUsers`.
        if (_toAsk.isEmpty())
            World::current().clock.after(0, [this] { fetchNames(); });
        _toAsk << id;
    }
    return user;
}

// The list may be empty by now, if `reset` came after the timer was set. It is emptied as it is
// handed over, so the next nameless user sets a new timer.
void DuoService::fetchNames() {
    if (!_toAsk.isEmpty())
        UserService::instance().getUsers(std::exchange(_toAsk, {}));
}

void DuoService::deleteDuo(const QString &id) const {
    if (LumoDuo *duo = Store::instance().getModel<LumoDuo>(id))
        duo->remove();
}

// Sends no signals. Clearing `_asked` lets the next session ask for the same names again.
void DuoService::reset() {
    _suggestedContacts.clear();
    _suggestedContactsCount = 0;
    _asked.clear();
    _toAsk.clear();
}
