/*
 * Finds users in the store or asks the platform for them, and turns each answer into shared
 * records. The payloads of other users meet in processUserData(), which fills the user, the
 * profile and any contact that comes along; the signed-in user's own go to the account service.
 * The request methods release the signal queue only after the records of an answer are complete,
 * and processUserData() leaves that step to its callers.
 */
#include "lumosdk/services/user/UserService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

UserService &UserService::instance() {
    return World::current().get<UserService>();
}

UserService::Users UserService::getCachedUsers() const {
    return Store::instance().getModelsOfType<LumoUser>();
}

LumoUser *UserService::getCachedUserById(const QString &id) const {
    return Store::instance().getModel<LumoUser>(id);
}

// The first whose profile says so.
template <class F> static LumoUser *findCachedUser(F isMeant) {
    const auto users = UserService::instance().getCachedUsers();
    const auto found =
        std::ranges::find_if(users, [&](const LumoUser *user) { return user->profile() && isMeant(*user->profile()); });
    return found == users.end() ? nullptr : *found;
}

// Asks only the store, unlike searchUserByUserName(), and needs an exact match.
LumoUser *UserService::getCachedUserByUserName(const QString &name) const {
    return findCachedUser([&](const LumoProfile &profile) { return profile.userName() == name; });
}

// Matches addresses through which contacts were made, since a profile has no address of its own.
LumoUser *UserService::getCachedUserByEmail(const QString &email) const {
    return findCachedUser([&](const LumoProfile &profile) { return profile.hasEmail(email); });
}

LumoUser *UserService::getCachedUserByPhoneNumber(const QString &number) const {
    return findCachedUser([&](const LumoProfile &profile) { return profile.hasPhoneNumber(number); });
}

// The user is made outside the store and belongs to the caller. It borrows the profile of the
// signed-in user and has none when nobody is signed in.
std::unique_ptr<LumoUser> UserService::typicalUser() const {
    auto user = std::make_unique<LumoUser>("typicalUser");
    if (LumoMe *me = Lumo::me()) {
        user->setProfile(*me->profile());
        // The call above has pointed the profile back at the temporary user. Without this one, its
        // user() would dangle once the caller drops that object.
        me->setProfile(*me->profile()); // whose it stays
    }
    return user;
}

// A placeholder fails at once without a request. The signed-in user's own id goes through the
// account service, whose LumoMe is the one record for that user.
Future<LumoUser *> UserService::getUser(const QString &id, bool getCustomData) {
    if (id.contains(LumoUser::PLACEHOLDER))
        return Future<LumoUser *>::failed("Temp User");
    if (const LumoMe *me = Lumo::me(); me && me->id() == id)
        return AccountService::instance().getMe(getCustomData).map([](LumoMe *user) -> LumoUser * { return user; });
    return withCustomData(LumoSDKRequest::call({"user", id, "get"}), getCustomData ? QStringList(id) : QStringList(),
                          [this](const QJsonObject &answer, const QJsonObject &customData) {
                              // The record has to exist before it can take custom data. It is null
                              // when the answer carries no user id.
                              LumoUser *user = processUserData(answer);
                              if (user)
                                  CustomModels::take(*user, customData);
                              LumoSignalQueue::instance().releaseSignalDispatchQueue();
                              return user;
                          });
}

Future<UserService::Users> UserService::getUsers(const QStringList &ids, bool getCustomData) {
    // The custom data for all the ids arrives as one object, which is offered to each user in
    // turn.
    return withCustomData(
        LumoSDKRequest::call("/user/get", {{"userIds", QJsonArray::fromStringList(ids)}}),
        getCustomData ? ids : QStringList(), [this](const QJsonObject &answer, const QJsonObject &customData) {
            const Users users = processMultipleModelsWithData(
                answer["users"], "userId", [this](const QJsonObject &payload) { return processUserData(payload); });
            for (LumoUser *user : users)
                CustomModels::take(*user, customData);
            LumoSignalQueue::instance().releaseSignalDispatchQueue();
            return users;
        });
}

// The answer is handled with a reference to `user`, so the caller must keep it alive until then.
Future<LumoUser *> UserService::updateUser(LumoUser &user, const QJsonObject &customData) const {
    return CustomModels::setCustomModel(user, customData, CustomModels::USER).map([&user] { return &user; });
}

Future<UserService::Users> UserService::findUsersByUserNames(const QStringList &names) {
    return LumoSDKRequest::call("/user/search", {{"usernames", QJsonArray::fromStringList(names)}})
        .map([this](const QJsonObject &answer) { return takeFound(answer); });
}

Future<UserService::Users> UserService::findUsersByEmails(const QStringList &emails) {
    return findByIdentifiers(LumoDuo::EMAIL_PREFIX, emails);
}

Future<UserService::Users> UserService::findUsersByPhoneNumbers(const QStringList &numbers) {
    return findByIdentifiers(LumoDuo::PHONE_NUMBER_PREFIX, numbers);
}

Future<UserService::Users> UserService::findUsersByFacebookIds(const QStringList &ids) {
    return findByIdentifiers(LumoDuo::FACEBOOK_PREFIX, ids);
}

// Puts the prefix before each value to say what kind of identifier it is, so one request serves
// addresses, numbers and Facebook ids.
Future<UserService::Users> UserService::findByIdentifiers(const QString &prefix, const QStringList &values) {
    QJsonArray identifiers;
    for (const QString &value : values)
        identifiers << prefix + value;
    return LumoSDKRequest::call("/user/search", {{"identifiers", identifiers}})
        .chain([this](const QJsonObject &answer) {
            // An answer without contacts becomes a failure, which is why this uses chain() and not
            // map(). A search by email that finds nobody therefore fails, while one by user name
            // has no such check.
            return answer["contact"].toObject().isEmpty() ? Future<Users>::failed(LumoSdkErrors::INVALID_INPUT)
                                                          : Future<Users>::completed(takeFound(answer));
        });
}

// Turns an empty result into null, so callers of the single searches must check for it.
static LumoUser *first(const UserService::Users &users) {
    return users.empty() ? nullptr : users.front();
}

Future<LumoUser *> UserService::searchUserByUserName(const QString &name) {
    return findUsersByUserNames({name}).map(first);
}

Future<LumoUser *> UserService::searchUserByEmail(const QString &email) {
    return findUsersByEmails({email}).map(first);
}

Future<LumoUser *> UserService::searchUserByPhoneNumber(const QString &number) {
    return findUsersByPhoneNumbers({number}).map(first);
}

Future<LumoUser *> UserService::searchUserByFacebookID(const QString &id) {
    return findUsersByFacebookIds({id}).map(first);
}

// Here the user lies under a key of the answer, while setContactFlags() gets it as the answer
// itself. Both give null when it has no id.
Future<LumoUser *> UserService::allocateAccount(const QString &facebookID) {
    return LumoSDKRequest::call("/user/account/allocate", {{"facebookId", facebookID}})
        .map([this](const QJsonObject &answer) { return takeUser(answer["user"].toObject()); });
}

Future<LumoUser *> UserService::setContactFlags(const LumoUser &user, const QStringList &flags) {
    return LumoSDKRequest::call({"contact", "id", user.id(), "update"}, {{"flags", QJsonArray::fromStringList(flags)}})
        .map([this](const QJsonObject &answer) { return takeUser(answer); });
}

// Releases the queue even when there is no user, so nothing stays held back.
LumoUser *UserService::takeUser(const QJsonObject &payload) {
    LumoUser *user = processUserData(payload);
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
    return user;
}

// Users and contacts are both processed before the single release, so listeners do not hear of the
// users while the contacts are still to come. Only the users are returned.
UserService::Users UserService::takeFound(const QJsonObject &answer) {
    const Users users = processMultipleModelsWithData(
        answer["user"], "userId", [this](const QJsonObject &payload) { return processUserData(payload); });
    processMultipleModelsWithData(answer["contact"], "contactId", [](const QJsonObject &payload) {
        return DuoService::instance().processDuoData(payload);
    });
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
    return users;
}

// Gives null and stores nothing without an id. Otherwise it updates the record with that id or
// creates it, so pointers from earlier answers show the new state too.
LumoUser *UserService::processUserData(const QJsonObject &payload) {
    const QString id = idOf(payload, u"userId");
    if (id.isEmpty())
        return nullptr;
    // Keeps the signed-in user from getting a second, plain LumoUser record.
    if (const LumoMe *me = Lumo::me(); me && me->id() == id)
        return AccountService::instance().processMeData(payload);
    auto &store = Store::instance();
    auto &user = store.findOrCreate<LumoUser>(id);
    user.setProfile(processProfileData(id, payload));
    // The status is nested, so it is unpacked by hand. A payload without this key says nothing
    // about it, and the old value stays.
    if (const auto vip = payload.find(u"vip"); vip != payload.end())
        user.setHasVIP(loose::flag(vip->toObject().value("isActive")));
    user.take(payload);
    // A payload may describe the user and a contact at once; the contact is then processed from
    // the same object and linked.
    if (payload.contains(u"contactId"))
        if (LumoDuo *duo = DuoService::instance().processDuoData(payload))
            user.addDuo(*duo);
    if (payload.contains(u"data"))
        user.changeData(payload[u"data"]);
    // Comes after all the changes, so the store is told of the finished user.
    store.updateModel(user);
    return &user;
}

// The profile has the same id as its user; the store tells them apart by type.
LumoProfile &UserService::processProfileData(const QString &id, const QJsonObject &payload) {
    auto &store = Store::instance();
    auto &profile = store.findOrCreate<LumoProfile>(id);
    profile.take(payload);
    const QJsonArray appIds = payload[u"appIds"].toArray(); // one that may change would be copied
    // Apps not yet known get a record with just their id. This only adds: an app missing from a
    // later list stays with the profile.
    for (const QJsonValue &appId : appIds)
        profile.addApp(&store.findOrCreate<LumoApp>(loose::text(appId)));
    store.updateModel(profile);
    return profile;
}
