#pragma once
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

    Future<LumoUser *> getUser(const QString &id);
    Future<Users> getUsers(const QStringList &ids);

    // Succeed with the first one found, or none. Those by an address fail with INVALID_INPUT when the platform has
    // nobody to contact under it.
    Future<LumoUser *> searchUserByUserName(const QString &name);
    Future<LumoUser *> searchUserByEmail(const QString &email);
    Future<LumoUser *> searchUserByFacebookID(const QString &id);

    // Each takes a payload in; none without an id. The signed-in user comes as such.
    LumoUser *processUserData(const QJsonObject &payload);
    LumoProfile &processProfileData(const QString &id, const QJsonObject &payload);

private:
    Future<LumoUser *> searchByIdentifier(const QString &identifier);
    Users takeFound(const QJsonObject &answer);
};
