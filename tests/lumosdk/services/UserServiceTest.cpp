/*
 * Checks how UserService looks up, caches and updates users against a scripted HTTP server. A test
 * sets an answer with server.on, hands the returned future to follow, and reads the outcomes with
 * end(), which gives them in the order they came: an error code for a failure, done for a success.
 * Afterwards it looks at the fields the server received last and at the users in the cache. The
 * fixture signs in as user 1, so that id stands for the player and not for an ordinary user.
 */
#include "lumosdk/services/Player.h"

#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/user/UserService.h"

namespace {

struct UserServiceTest : PlayerTest {
    UserService &users = UserService::instance();
    // Ids gathered by note, in the order of the search result. Nothing empties the list, so a
    // second call of note would append to it.
    QStringList found;

    UserServiceTest() { signIn("1"); }
    void note(const Future<UserService::Users> &search) {
        search.onSuccess([this](const UserService::Users &all) {
            for (const LumoUser *user : all)
                found << user->id();
        });
        follow(search);
    }
};

} // namespace

// The question mark belongs to the id and must not begin a query, so the server sees it inside the
// path. The two bad ids fail before the first request is done, although they were started later:
// they do not wait for its answer.
TEST_F(UserServiceTest, anIdStaysOneSegmentOfItsPath) {
    server.on("/api/user/a?b/get", R"({"userId": "a?b"})");
    follow(UserService::instance().getUser("a?b"));
    follow(UserService::instance().getUser(".."));
    follow(UserService::instance().getUser(""));
    EXPECT_EQ(end(), "INVALID_INPUT, INVALID_INPUT, done");
}

// A bare user without a contact ends as INVALID_INPUT, an error code of the server is passed on as
// it is, and a contact that points to user 2 makes the search succeed.
TEST_F(UserServiceTest, aSearchTellsAWrongAddressFromAFailure) {
    const std::pair<HttpServer::Answer, const char *> cases[] = {
        {R"({"user": {"2": {}}, "contact": {}})", "INVALID_INPUT"},
        {R"({"error": "AUTHENTICATION_FAILED"})", "AUTHENTICATION_FAILED"},
        {R"({"user": {"2": {"username": "bob"}}, "contact": {"c2": {"userId": "2"}}})", "done"},
    };
    for (const auto &[answer, code] : cases) {
        // Replaces the answer that the round before has set for the same path.
        server.on("/api/user/search", answer);
        follow(UserService::instance().searchUserByEmail("bob@example.org"));
        EXPECT_EQ(end(), code);
    }
    // Even a single address goes out as a JSON array, with its kind as a prefix.
    EXPECT_EQ(server.last("/api/user/search").fields["identifiers"], R"(["email_bob@example.org"])");
}

// User names have a request field of their own. Emails, phone numbers and Facebook ids share the
// field identifiers and are told apart by their prefix.
TEST_F(UserServiceTest, manyAreFoundAtOnceByWhatIsKnownOfThem) {
    server.on("/api/user/search", R"({"user": {"2": {}, "3": {}}, "contact": {"c2": {"userId": "2"}}})");
    // Reads the latest search request, so a check has to come before the next search is started.
    const auto sent = [this](const QString &field) { return server.last("/api/user/search").fields[field]; };
    note(users.findUsersByUserNames({"bob", "eve"}));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(sent("usernames"), R"(["bob","eve"])");
    // User 3 is found as well, although the answer holds no contact for it.
    EXPECT_EQ(found.join(' '), "2 3");
    // The three searches share one signature, so pointers to them let a single loop run them all.
    const std::pair<Future<UserService::Users> (UserService::*)(const QStringList &), QString> ways[] = {
        {&UserService::findUsersByEmails, R"(["email_a","email_b"])"},
        {&UserService::findUsersByPhoneNumbers, R"(["phoneNumber_a","phoneNumber_b"])"},
        {&UserService::findUsersByFacebookIds, R"(["facebookId_a","facebookId_b"])"},
    };
    for (const auto &[find, identifiers] : ways) {
        follow((UserService::instance().*find)({"a", "b"}));
        EXPECT_EQ(end(), "done");
        EXPECT_EQ(sent("identifiers"), identifiers);
    }
    server.on("/api/user/search", "{}");
    // Starts as the player, so that a null at the end can only come from the callback: an empty
    // answer is a success without a user.
    LumoUser *one = Lumo::me();
    users.searchUserByUserName("nobody").onSuccess([&](LumoUser *user) { one = user; });
    settle();
    EXPECT_FALSE(one);
}

// No answer is set for the server here; the lookups live on what the two process calls put in the
// caches. Email and phone number are not part of the user's data but come from contacts whose
// userId is 2.
TEST_F(UserServiceTest, knownUsersAreFoundWithoutTheServer) {
    LumoUser *bob = users.processUserData({{"id", "2"}, {"username", "bob"}});
    auto &contacts = DuoService::instance();
    contacts.processDuoData({{"id", "c1"}, {"userId", "2"}, {"viaUserIdentifier", "email_b@x.org"}});
    contacts.processDuoData({{"id", "c2"}, {"userId", "2"}, {"viaUserIdentifier", "phoneNumber_+1 23"}});
    EXPECT_EQ(users.getCachedUserByUserName("bob"), bob);
    EXPECT_EQ(users.getCachedUserByEmail("b@x.org"), bob);
    EXPECT_EQ(users.getCachedUserByPhoneNumber("+1 23"), bob);
    EXPECT_TRUE(bob->hasEmail("b@x.org") && bob->hasPhoneNumber("+1 23"));
    EXPECT_FALSE(bob->hasEmail(""));
    // The number is known, but only with the prefix of a phone number, so it is not found as an
    // email.
    EXPECT_FALSE(users.getCachedUserByEmail("+1 23"));
    EXPECT_FALSE(users.getCachedUserByUserName("eve"));
}

TEST_F(UserServiceTest, aTypicalUserBorrowsTheProfileOfThePlayer) {
    {
        // The block ends the scope of typical before the last check, which shows that the borrowed
        // profile still points to the player and not to the borrower.
        const auto typical = users.typicalUser();
        EXPECT_EQ(typical->id(), "typicalUser");
        EXPECT_EQ(typical->profile(), Lumo::me()->profile());
        EXPECT_FALSE(users.getCachedUserById("typicalUser"));
    }
    EXPECT_EQ(Lumo::me()->profile()->user(), Lumo::me());
}

// Id 1 is the player, so getUser fills and returns the object behind Lumo::me() instead of making
// another user; the emails of the answer land in its account.
TEST_F(UserServiceTest, thePlayerIsFetchedAsSuch) {
    server.on("/api/user/1/get", R"({"id": "1", "username": "ann", "emails": ["a@x.org"]})");
    LumoUser *fetched = nullptr;
    users.getUser("1").onSuccess([&](LumoUser *user) { fetched = user; });
    settle();
    EXPECT_EQ(fetched, Lumo::me());
    EXPECT_EQ(Lumo::me()->account()->emails().join(' '), "a@x.org");
}

TEST_F(UserServiceTest, somebodyAtFacebookGetsAnAccountAndFlags) {
    server.on("/api/user/account/allocate", R"({"user": {"userId": "7", "username": "gil"}})");
    server.on("/api/contact/id/7/update", R"({"userId": "7", "username": "gil of Facebook"})");
    follow(users.allocateAccount("fb7"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/user/account/allocate").fields["facebookId"], "fb7");
    LumoUser *gil = users.getCachedUserById("7");
    // Stops the test here on null, since gil is dereferenced below.
    ASSERT_TRUE(gil);
    follow(users.setContactFlags(*gil, {"met", "liked"}));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/contact/id/7/update").fields["flags"], R"(["met","liked"])");
    // The name in the answer to the flags ends up in the profile of the cached user.
    EXPECT_EQ(gil->profile()->userName(), "gil of Facebook");
}

// The argument true asks for the app's own data besides the user, with the ids sent as one batch
// to /api/models/get. The coins of user 2 are 2 at first, 3 after the update, and 2 again after
// getUser, because that path still answers 2.
TEST_F(UserServiceTest, theServerOfTheAppAddsItsOwnDataToUsers) {
    meetServerOfApp();
    server.on("/api/user/get", R"({"users": {"1": {}, "2": {"username": "bob"}}})");
    server.on("/api/user/2/get", R"({"userId": "2"})");
    server.on("/api/user/1/get", R"({"userId": "1"})");
    server.on("/api/models/get", R"({"update": {"user": {"1": {"data": {"coins": 1}}, "2": {"data": {"coins": 2}}}}})");
    server.on("/api/models/set", R"({"update": {"user": {"2": {"data": {"coins": 3}}}}})");
    // Looks the user up anew at each call; user 2 must be cached by then, as the pointer is not
    // checked.
    const auto coins = [this] { return users.getCachedUserById("2")->getData("coins"); };
    follow(users.getUsers({"1", "2"}, true));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/models/get").fields["batch"], R"({"user":["1","2"]})");
    EXPECT_EQ(coins(), 2);
    EXPECT_EQ(Lumo::me()->getData("coins"), 1);
    EXPECT_FALSE(users.getCachedUserById("1")) << "the player is no ordinary user";

    follow(users.updateUser(*users.getCachedUserById("2"), {{"coins", 3}}));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/models/set").fields["update"], R"({"user":{"2":{"data":{"coins":3}}}})");
    EXPECT_EQ(coins(), 3);
    follow(users.getUser("2", true));
    follow(users.getUser("1", true));
    follow(CustomModels::getCustomModels<LumoUser>({"2", "new"}, CustomModels::USER));
    EXPECT_EQ(end(), "done, done, done");
    EXPECT_EQ(coins(), 2);
    // No answer mentions this id, yet asking for its model leaves a user in the cache.
    EXPECT_TRUE(users.getCachedUserById("new"));
    // User 2 is cached and its own request still succeeds, but a failure of the app's data fails
    // the whole call.
    server.on("/api/models/get", R"({"error": "SERVER_ERROR"})");
    follow(users.getUser("2", true));
    EXPECT_EQ(end(), "SERVER_ERROR");
}
