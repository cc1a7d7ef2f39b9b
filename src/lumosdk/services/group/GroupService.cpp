/*
 * Sends the requests about groups and brings each group that comes back into the store through
 * `processGroupData`, the one place where a payload becomes a record. Answers that carry people
 * have them taken in before the groups, because a group names its members only by id. Inviting and
 * changing the topic share `change`, which posts an action under the group's own path. Topic
 * changes are queued as signals and go out when the queue is released.
 */
#include "lumosdk/services/group/GroupService.h"

#include "lumosdk/core/LumoLogger.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/user/UserService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

namespace {

void takeUsers(const QJsonObject &answer) {
    // The result is dropped on purpose: what counts is that the users are known before
    // `processGroupData` looks for them by id.
    processMultipleModelsWithData(answer["users"], "userId", [](const QJsonObject &payload) {
        return UserService::instance().processUserData(payload);
    });
}

// Leaves a list out that nobody has given.
QJsonObject invitation(const LumoGroup::Users &users, const QStringList &ids, bool needsAccounts) {
    QJsonObject payload;
    QJsonArray userIds;
    for (const LumoUser *user : users)
        if (user->isLumoUserCreated() || !needsAccounts)
            userIds << user->id();
        else
            LUMO_LOG.error("createGroup", "users must be .isLumoUser == true");
    // This tests the list that was given, not the one that is left. Two users who are both turned
    // down above still send an empty `userIds`.
    if (!users.empty())
        payload["userIds"] = userIds;
    if (!ids.isEmpty())
        payload["identifiers"] = QJsonArray::fromStringList(ids);
    return payload;
}

} // namespace

GroupService &GroupService::instance() {
    return World::current().get<GroupService>();
}

GroupService::Groups GroupService::getCachedGroups() const {
    return Store::instance().getModelsOfType<LumoGroup>();
}

LumoGroup *GroupService::getCachedGroupById(const QString &id) const {
    return Store::instance().getModel<LumoGroup>(id);
}

GroupService::Groups GroupService::getCachedGroupsWithUsers(const Users &users) const {
    Groups groups = getCachedGroups();
    std::erase_if(groups, [&](const LumoGroup *group) {
        // For an empty list this holds for every group, so all cached groups are returned.
        return !std::ranges::all_of(users,
                                    [&](const LumoUser *user) { return std::ranges::count(group->users(), user) > 0; });
    });
    return groups;
}

LumoGroup *GroupService::getCachedGroupWithUsers(const Users &users) const {
    const Groups groups = getCachedGroupsWithUsers(users);
    // Each of these groups has all the people asked for, so the same size means nobody else: for
    // two people, a group of three is passed over. This counts on `users` naming nobody twice.
    // Invited people without an account aren't in `users()` and don't count.
    const auto found =
        std::ranges::find(groups, users.size(), [](const LumoGroup *one) { return one->users().size(); });
    return found == groups.end() ? nullptr : *found;
}

Future<GroupService::Groups> GroupService::getGroups() {
    return LumoSDKRequest::call("/group/list").map([this](const QJsonObject &answer) {
        takeUsers(answer);
        return processMultipleModelsWithData(answer["groups"], "groupId",
                                             [this](const QJsonObject &payload) { return processGroupData(payload); });
    });
}

Future<LumoGroup *> GroupService::createGroup(const Users &users, const QStringList &ids, const QString &topic) {
    if (users.empty() && ids.isEmpty())
        return Future<LumoGroup *>::failed();
    // A new group takes only users who have an account; others are logged and left out. They can
    // still be invited by identifier.
    QJsonObject payload = invitation(users, ids, true);
    if (!topic.isEmpty())
        payload["topic"] = topic;
    return LumoSDKRequest::call("/group/create", payload).map([this](const QJsonObject &answer) {
        takeUsers(answer);
        LumoGroup *group = processGroupData(answer["group"].toObject());
        LumoSignalQueue::instance().releaseSignalDispatchQueue();
        return group;
    });
}

Future<LumoGroup *> GroupService::inviteUsersAndIdsToGroup(const LumoGroup &group, const Users &users,
                                                           const QStringList &ids) {
    if (users.empty() && ids.isEmpty())
        return Future<LumoGroup *>::failed();
    // Unlike for a new group, users without an account are sent along here.
    return change(group, "add", invitation(users, ids, false));
}

Future<LumoGroup *> GroupService::updateTopicForGroup(LumoGroup &group, const QString &topic) {
    // The new topic is in place before the request goes out. When the answer repeats it,
    // `processGroupData` sees no difference and doesn't raise `groupTopicChanged` for the player's
    // own change.
    group.setTopic(topic);
    Store::instance().updateModel(group);
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
    return change(group, "update", {{"topic", topic}});
}

Future<LumoGroup *> GroupService::change(const LumoGroup &group, const QString &action, const QJsonObject &payload) {
    // The action is the last part of the path: "add" for group 17 gives "group", "17", "add". The
    // group that is returned is found by the id in the answer, not taken from the argument.
    return LumoSDKRequest::call(group.path() + QStringList(action), payload).map([this](const QJsonObject &answer) {
        LumoGroup *changed = processGroupData(answer["group"].toObject());
        LumoSignalQueue::instance().releaseSignalDispatchQueue();
        return changed;
    });
}

Future<> GroupService::leaveGroup(LumoGroup &group) {
    // The group is removed only when the answer is there, and must live until then.
    return LumoSDKRequest::call(group.path() + QStringList("leave")).map([&group] { group.remove(); });
}

LumoGroup *GroupService::processGroupData(const QJsonObject &payload) {
    const QString id = loose::text(payload["groupId"]);
    if (id.isEmpty())
        return nullptr;
    auto &group = Store::instance().findOrCreate<LumoGroup>(id);
    // Kept for the comparison at the end, as the next steps may change the topic.
    const QString topic = group.topic();
    group.take(payload);
    // The rights of the signed-in user lie in this inner object, so the record is filled in two
    // passes.
    group.take(payload["options"].toObject());
    // A payload may be partial. Without this key the group keeps its chat, and without `userIds`
    // below it keeps its members.
    if (payload.contains("chat"))
        group.setChat(ChatService::instance().processChatData(payload["chat"].toObject(), group));
    if (payload.contains("userIds")) {
        Users users;
        for (const QString &userId : payload["userIds"].toVariant().toStringList())
            if (LumoUser *user = UserService::instance().processUserData({{"userId", userId}}))
                users.push_back(user);
        // The list replaces the old one as a whole, so somebody whose id is no longer sent drops
        // out of the group.
        group.setUsers(users);
        // This has to follow `setUsers`, since it counts the new members. Pending identifiers
        // count too: one user and one invited person make two, and the topic stays empty. The text
        // set here also counts as a new topic below.
        if (group.memberCount() == 1 && group.topic().isEmpty())
            group.setTopic("No Chat Members");
    }
    if (group.topic() != topic)
        LumoSignalQueue::instance().queueSignalWithValue(groupTopicChanged, &group);
    Store::instance().updateModel(group);
    return &group;
}

void GroupService::deleteGroup(const QString &id) const {
    // Removes the record here without telling the platform, in contrast to `leaveGroup`. An
    // unknown id does nothing.
    if (LumoGroup *group = getCachedGroupById(id))
        group->remove();
}
