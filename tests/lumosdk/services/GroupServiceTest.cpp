/*
 * Checks how groups are built from payloads, found by members, changed by requests and dropped
 * again. Payloads from direct calls, server answers, the client's init and live messages all end
 * in one cache, keyed by groupId, which the tests read back. References to a group stay usable
 * across later payloads, since these update the same record. Topic changes are told through the
 * signal queue, so a test releases it before it counts them.
 */
#include "lumosdk/services/Player.h"

#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/group/GroupService.h"
#include "lumosdk/services/realtime/RealTimeService.h"
#include "lumosdk/services/user/UserService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"

namespace {

struct GroupServiceTest : PlayerTest {
    GroupService *service = nullptr;

    GroupServiceTest() {
        signIn("1");
        service = &GroupService::instance();
    }
    // Throws with the payload as its text when no group comes of it, so a mistyped payload fails
    // the test with a readable reason instead of a null dereference.
    LumoGroup &group(const char *payload) {
        LumoGroup *made = service->processGroupData(json(payload));
        if (!made)
            throw std::invalid_argument(payload);
        return *made;
    }
    static LumoUser *user(const char *id) { return UserService::instance().processUserData({{"userId", id}}); }
};

} // namespace

TEST_F(GroupServiceTest, aPayloadBringsAGroupAndAnotherItsNewMembers) {
    QStringList topics;
    service->groupTopicChanged.add([&](LumoGroup *group) { topics << group->topic(); });
    const LumoGroup &made = group(R"({"groupId": "g", "userIds": ["1"], "options": {"canEditTopic": true}})");
    // The topic signal waits in the queue until this release. The payload names no topic and no
    // member but the player, which gives the default text.
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
    EXPECT_EQ(topics.join(','), "No Chat Members");
    EXPECT_EQ(made.users().front(), Lumo::me());
    EXPECT_TRUE(made.canEditTopic());
    EXPECT_FALSE(made.chat());

    group(
        R"({"groupId": "g", "userIds": ["2", "3"], "pendingIdentifiers": ["email_x@y.org"], "chat": {"nbUnread": 2}})");
    // The new member list replaces the old one: users 2 and 3 plus one pending identifier make 3,
    // and player 1 is no longer counted.
    EXPECT_EQ(made.memberCount(), 3);
    EXPECT_EQ(made.users().front()->id(), "2");
    EXPECT_EQ(made.chat()->nbUnread(), 2);
    // Only groupId identifies a group; a payload with id alone yields null.
    EXPECT_FALSE(service->processGroupData({{"id", "other"}}));
}

TEST_F(GroupServiceTest, groupsAreFoundByTheirMembers) {
    LumoGroup &three = group(R"({"groupId": "g3", "userIds": ["2", "3", "4"]})");
    LumoGroup &two = group(R"({"groupId": "g2", "userIds": ["3", "2"]})");
    // The plural lookup accepts groups with further members, so g3 matches too. The singular one
    // wants exactly these members in whatever order: g2 lists them as 3, 2 and matches, while user
    // 2 alone finds nothing.
    EXPECT_EQ(service->getCachedGroupsWithUsers({user("2"), user("3")}), (GroupService::Groups{&three, &two}));
    EXPECT_EQ(service->getCachedGroupWithUsers({user("2"), user("3")}), &two);
    EXPECT_FALSE(service->getCachedGroupWithUsers({user("2")}));
}

TEST_F(GroupServiceTest, theMembersOfAGroupComeFromTheRequestsForIt) {
    server.on("/api/group/create",
              R"({"users": {"2": {"username": "bob"}}, "group": {"groupId": "g", "userIds": ["1", "2"]}})");
    follow(service->createGroup({user("2"), user("pending_email_x")}, {"email_z@y.org"}, "Films"));
    EXPECT_EQ(end(), "done");
    // The user whose id starts with pending_ is sent neither as a user nor as an identifier.
    EXPECT_EQ(server.last("/api/group/create").fields["userIds"], R"(["2"])");
    EXPECT_EQ(server.last("/api/group/create").fields["identifiers"], R"(["email_z@y.org"])");
    LumoGroup *made = service->getCachedGroupById("g");
    ASSERT_TRUE(made);

    server.on("/api/group/g/add", R"({"group": {"groupId": "g", "userIds": ["1", "2", "3"]}})");
    follow(service->inviteUsersAndIdsToGroup(*made, {user("3")}));
    follow(service->inviteUsersAndIdsToGroup(*made, {}));
    follow(service->createGroup({}));
    // The two calls without members fail at once with an empty code, ahead of the invitation that
    // waits for the server: "", "", "done".
    EXPECT_EQ(end(), ", , done");
    EXPECT_EQ(made->memberCount(), 3);

    server.on("/api/group/g/update", R"({"error": "NOT_ALLOWED"})");
    follow(service->updateTopicForGroup(*made, "Series"));
    EXPECT_EQ(end(), "NOT_ALLOWED");
    // The topic is changed locally, and the refusal does not take it back.
    EXPECT_EQ(made->topic(), "Series");

    // The entry without a groupId makes no group, so after g is left only h remains.
    server.on("/api/group/list", R"({"groups": {"x": {"groupId": "h"}, "without an id": {}}})");
    follow(service->getGroups());
    server.on("/api/group/g/leave", "{}");
    follow(service->leaveGroup(*made));
    EXPECT_EQ(end(), "done, done");
    EXPECT_FALSE(service->getCachedGroupById("g"));
    EXPECT_EQ(service->getCachedGroups().size(), 1u);
}

TEST_F(GroupServiceTest, groupsComeAndGoWithThePlayersWorldAndInLiveMessages) {
    const auto known = [this] { return service->getCachedGroups().size(); };
    server.on("/api/client/init", R"({"groups": {"x": {"groupId": "g"}, "y": {"groupId": "h"}}})");
    Lumo::clientInit({"groups"});
    settle();
    EXPECT_EQ(known(), 2u);
    server.on("/api/client/init", R"({"groups": {"x": {"groupId": "g"}}})");
    Lumo::clientInit({"groups"});
    settle();
    // The second answer is the whole list: h is not in it and is dropped.
    EXPECT_EQ(known(), 1u);
    RealTimeService::instance().setEnabled(true);
    realtime->received.dispatch(json(R"({"group": {"groupId": "i", "topic": "Films"}, "delete": {"group": ["g"]}})"));
    // One group comes and one goes in the same message: 1 + 1 - 1 = 1.
    EXPECT_EQ(known(), 1u);
    EXPECT_EQ(service->getCachedGroupById("i")->topic(), "Films");
}

TEST_F(GroupServiceTest, aGroupHasAConversationOfItsOwn) {
    // An empty chat object is enough to give the group a conversation; without the key chat()
    // would be null.
    LumoGroup &made = group(R"({"groupId": "g", "userIds": ["1", "2"], "chat": {}})");
    server.on("/api/group/g/message/get",
              R"({"messages": [{"sentAt": 5, "fromUserId": "2", "type": "text", "data": "hi"}], "hasMore": false})");
    follow(ChatService::instance().getMessages(*made.chat()));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(made.chat()->messages().size(), 1u);
    EXPECT_EQ(ChatService::instance().getCachedDisplayedChatConnections().size(), 1u);
    group(R"({"groupId": "g", "userIds": ["2"]})");
    EXPECT_TRUE(ChatService::instance().getCachedDisplayedChatConnections().empty()) << "the player has left it";
}
