/*
 * Describes how a group is stored and filled, and answers what depends on its members. Most fields
 * name the payload key that they come from. `_users` names none, because a payload has only ids:
 * `GroupService` finds the users for them and passes them to `setUsers`.
 */
#include "lumosdk/services/group/LumoGroup.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/account/LumoMe.h"

const RecordClass LumoGroup::CLASS{
    "com.orbwell.lumosdk.services.connection.group::LumoGroup",
    &LumoConnection::CLASS,
    {
        field("_topic", &LumoGroup::_topic, {"topic"}),
        // These three come in an object of their own.
        field("_canAddMembers", &LumoGroup::_canAddMembers, {"canAddMembers"}),
        field("_canSetNotifSetting", &LumoGroup::_canSetNotifSetting, {"canSetNotifSetting"}),
        field("_canEditTopic", &LumoGroup::_canEditTopic, {"canEditTopic"}),
        field("_isPublic", &LumoGroup::_isPublic, {"isPublic"}),
        field("_pictureUrl", &LumoGroup::_pictureUrl, {"pictureUrl"}),
        field("_nbSenders", &LumoGroup::_nbSenders, {"nbSenders"}),
        field("_dateJoined", &LumoGroup::_dateJoined, {"dateJoined"}),
        field("_users", &LumoGroup::_users),
        field("_pendingIdentifiers", &LumoGroup::_pendingIdentifiers, {"pendingIdentifiers"}),
    },
};

bool LumoGroup::hasConversation() const {
    // With nobody signed in this looks for a null pointer, which `GroupService` never puts into
    // the list, so the answer is false.
    return std::ranges::count(_users, Lumo::me()) > 0;
}

QString LumoGroup::dateJoined(const LumoUser &user) const {
    return loose::text(_dateJoined[user.id()]);
}

void LumoGroup::setUsers(const Users &users) {
    changeIterableProperty(_users, users, true);
}
