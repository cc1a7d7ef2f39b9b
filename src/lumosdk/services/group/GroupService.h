#pragma once
#include "lumosdk/services/group/LumoGroup.h"
#include "lumosdk/utils/Future.h"

// The groups of the signed-in user.
class GroupService {
public:
    using Groups = std::vector<LumoGroup *>;
    using Users = LumoGroup::Users;

    static GroupService &instance();

    Groups getCachedGroups() const;
    LumoGroup *getCachedGroupById(const QString &id) const;
    // Those with all of these people, and the first one with nobody else.
    Groups getCachedGroupsWithUsers(const Users &users) const;
    LumoGroup *getCachedGroupWithUsers(const Users &users) const;

    // What this brings is told with the next answer that is.
    Future<Groups> getGroups();
    // People are invited as users or by identifiers, see `LumoDuo`. Both fail at once without anybody.
    Future<LumoGroup *> createGroup(const Users &users, const QStringList &ids = {}, const QString &topic = {});
    Future<LumoGroup *> inviteUsersAndIdsToGroup(const LumoGroup &group, const Users &users,
                                                 const QStringList &ids = {});
    // Shown at once, and kept when the request fails.
    Future<LumoGroup *> updateTopicForGroup(LumoGroup &group, const QString &topic);
    Future<> leaveGroup(LumoGroup &group);

    // The platform has told a new topic.
    Signal<LumoGroup *> groupTopicChanged;
    // For the app: nothing in the SDK raises it.
    Signal<LumoGroup *> newUserJoinedGroup;

    // Takes a payload in. None without a `groupId`.
    LumoGroup *processGroupData(const QJsonObject &payload);
    void deleteGroup(const QString &id) const;

private:
    Future<LumoGroup *> change(const LumoGroup &group, const QString &action, const QJsonObject &payload);
};
