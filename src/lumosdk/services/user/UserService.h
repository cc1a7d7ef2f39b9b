#pragma once
#include "lumosdk/datastore/CustomModels.h"
#include "lumosdk/services/user/LumoUser.h"
#include "lumosdk/utils/Future.h"

#include <QStringList>

// Everybody whom the game has met.
class UserService {
public:
    using Users = std::vector<LumoUser *>;

    static UserService &instance();

    // Without the signed-in one.
    Users getCachedUsers() const;
    LumoUser *getCachedUserById(const QString &id) const;
    // By what is known of them: the first one, or none.
    LumoUser *getCachedUserByUserName(const QString &name) const;
    LumoUser *getCachedUserByEmail(const QString &email) const;
    LumoUser *getCachedUserByPhoneNumber(const QString &number) const;
    // An example of a user, with the profile of the signed-in one. Nobody else knows it.
    std::unique_ptr<LumoUser> typicalUser() const;

    // The signed-in one too. Custom data is what the app keeps for its users on its own server.
    Future<LumoUser *> getUser(const QString &id, bool getCustomData = false);
    Future<Users> getUsers(const QStringList &ids, bool getCustomData = false);
    Future<LumoUser *> updateUser(LumoUser &user, const QJsonObject &customData) const;

    // Succeed with those found. Those by an address, a number or an id at Facebook fail with INVALID_INPUT when the
    // platform has nobody to contact under any of them.
    Future<Users> findUsersByUserNames(const QStringList &names);
    Future<Users> findUsersByEmails(const QStringList &emails);
    Future<Users> findUsersByPhoneNumbers(const QStringList &numbers);
    Future<Users> findUsersByFacebookIds(const QStringList &ids);
    // The same for one: the first user found, or none.
    Future<LumoUser *> searchUserByUserName(const QString &name);
    Future<LumoUser *> searchUserByEmail(const QString &email);
    Future<LumoUser *> searchUserByPhoneNumber(const QString &number);
    Future<LumoUser *> searchUserByFacebookID(const QString &id);

    // Makes an account for somebody who is only known at Facebook.
    Future<LumoUser *> allocateAccount(const QString &facebookID);
    Future<LumoUser *> setContactFlags(const LumoUser &user, const QStringList &flags);

    // Each takes a payload in; none without an id. The signed-in user comes as such.
    LumoUser *processUserData(const QJsonObject &payload);
    LumoProfile &processProfileData(const QString &id, const QJsonObject &payload);

    // Takes an answer in together with the custom data of these users, which is asked for at the same time.
    template <class F> static auto withCustomData(const Future<QJsonObject> &answer, const QStringList &ids, F takeIn) {
        const auto customData =
            ids.isEmpty() ? Future<QJsonObject>::completed() : CustomModels::fetch(ids, CustomModels::USER);
        return answer.chain([=](const QJsonObject &payload) {
            return customData.map([=](const QJsonObject &byId) { return takeIn(payload, byId); });
        });
    }

private:
    // Of whole answers: they tell what has changed.
    LumoUser *takeUser(const QJsonObject &payload);
    Users takeFound(const QJsonObject &answer);
    Future<Users> findByIdentifiers(const QString &prefix, const QStringList &values);
};
