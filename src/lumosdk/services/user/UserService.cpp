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

Future<LumoUser *> UserService::getUser(const QString &id) {
    if (id.contains(LumoUser::PLACEHOLDER))
        return Future<LumoUser *>::failed("Temp User");
    return LumoSDKRequest::call({"user", id, "get"}).map([this](const QJsonObject &answer) {
        LumoUser *user = processUserData(answer);
        LumoSignalQueue::instance().releaseSignalDispatchQueue();
        return user;
    });
}

Future<UserService::Users> UserService::getUsers(const QStringList &ids) {
    return LumoSDKRequest::call("/user/get", {{"userIds", QJsonArray::fromStringList(ids)}})
        .map([this](const QJsonObject &answer) {
            const Users users = processMultipleModelsWithData(
                answer["users"], "userId", [this](const QJsonObject &payload) { return processUserData(payload); });
            LumoSignalQueue::instance().releaseSignalDispatchQueue();
            return users;
        });
}

static LumoUser *first(const UserService::Users &users) {
    return users.empty() ? nullptr : users.front();
}

Future<LumoUser *> UserService::searchUserByUserName(const QString &name) {
    return LumoSDKRequest::call("/user/search", {{"usernames", QJsonArray{name}}})
        .map([this](const QJsonObject &answer) { return first(takeFound(answer)); });
}

Future<LumoUser *> UserService::searchUserByEmail(const QString &email) {
    return searchByIdentifier(LumoDuo::EMAIL_PREFIX + email);
}

Future<LumoUser *> UserService::searchUserByFacebookID(const QString &id) {
    return searchByIdentifier(LumoDuo::FACEBOOK_PREFIX + id);
}

Future<LumoUser *> UserService::searchByIdentifier(const QString &identifier) {
    return LumoSDKRequest::call("/user/search", {{"identifiers", QJsonArray{identifier}}})
        .chain([this](const QJsonObject &answer) {
            return answer["contact"].toObject().isEmpty() ? Future<LumoUser *>::failed(LumoSdkErrors::INVALID_INPUT)
                                                          : Future<LumoUser *>::completed(first(takeFound(answer)));
        });
}

UserService::Users UserService::takeFound(const QJsonObject &answer) {
    const Users users = processMultipleModelsWithData(
        answer["user"], "userId", [this](const QJsonObject &payload) { return processUserData(payload); });
    processMultipleModelsWithData(answer["contact"], "contactId", [](const QJsonObject &payload) {
        return DuoService::instance().processDuoData(payload);
    });
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
    return users;
}

LumoUser *UserService::processUserData(const QJsonObject &payload) {
    const QString id = idOf(payload, u"userId");
    if (id.isEmpty())
        return nullptr;
    if (const LumoMe *me = Lumo::me(); me && me->id() == id)
        return AccountService::instance().processMeData(payload);
    auto &store = Store::instance();
    auto &user = store.findOrCreate<LumoUser>(id);
    user.setProfile(processProfileData(id, payload));
    if (const auto vip = payload.find(u"vip"); vip != payload.end())
        user.setHasVIP(loose::flag(vip->toObject()["isActive"]));
    user.take(payload);
    if (payload.contains(u"contactId"))
        if (LumoDuo *duo = DuoService::instance().processDuoData(payload))
            user.addDuo(*duo);
    if (payload.contains(u"data"))
        user.changeData(payload[u"data"]);
    store.updateModel(user);
    return &user;
}

LumoProfile &UserService::processProfileData(const QString &id, const QJsonObject &payload) {
    auto &store = Store::instance();
    auto &profile = store.findOrCreate<LumoProfile>(id);
    profile.take(payload);
    const QJsonArray appIds = payload[u"appIds"].toArray(); // one that may change would be copied
    for (const QJsonValue &appId : appIds)
        profile.addApp(&store.findOrCreate<LumoApp>(loose::text(appId)));
    store.updateModel(profile);
    return profile;
}
