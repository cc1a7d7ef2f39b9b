#include "lumosdk/services/Player.h"

#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/realtime/RealTimeService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/LumoVip.h"
#include "lumosdk/services/user/UserService.h"

namespace {

struct ClientServiceTest : PlayerTest {
    ClientServiceTest() { signIn("1"); }
    void init(const char *answer) {
        server.on("/api/client/init", answer);
        follow(Lumo::clientInit({"users", "contacts"}, "push"));
        EXPECT_EQ(end(), "done");
    }
    static LumoDuo *contactOf(const QString &userId) { return DuoService::instance().getCachedDuoById(userId); }
};

} // namespace

TEST_F(ClientServiceTest, oneAnswerBringsThePlayersWorldAndIsToldOnce) {
    QStringList told;
    Store::instance().signalsOf<LumoDuo>().added.add([&](LumoModel *duo) { told << duo->id(); });
    init(
        R"({"users": {"1": {"vip": {"isActive": true, "endDate": "99", "subscription": {"token": "t", "state": "active"}}},
                       "2": {"username": "bob", "vip": {"isActive": true}}, "3": {"username": "eve"}},
             "contacts": {"c2": {"userId": "2"}, "c3": {"userId": "3", "state": "blocking"}},
             "app": {"Cadenzo": {"nbPendingEvents": 4}}, "availableAppIds": ["Cadenzo"]})");
    EXPECT_EQ(server.last("/api/client/init").fields["fields"], R"(["users","contacts","app"])");
    EXPECT_EQ(server.last("/api/client/init").fields["deviceToken"], "push");
    EXPECT_EQ(told.join(' '), "c2 c3");
    EXPECT_EQ(Lumo::me()->vip()->endDate(), "99");
    EXPECT_TRUE(UserService::instance().getCachedUserById("2")->hasVIP());
    EXPECT_TRUE(contactOf("2")->chat());
    EXPECT_TRUE(contactOf("3")->isBlocking());
    EXPECT_EQ(AppService::instance().getCachedApp("Cadenzo")->numPendingEvents(), 4);
    EXPECT_TRUE(Lumo::initialize().isComplete());

    init(R"({"contacts": {"c3": {"userId": "3"}}})");
    EXPECT_FALSE(contactOf("2"));
    EXPECT_TRUE(UserService::instance().getCachedUserById("2")->duos().empty());
    init(R"({"delete": {"contact": {"c3": 1}}})");
    EXPECT_FALSE(contactOf("3"));
}

TEST_F(ClientServiceTest, thousandsOfContactsHoldNoFrameBackAndAreToldOnceAllAreThere) {
    constexpr int MANY = 2000;
    QJsonObject contacts;
    for (int i = 0; i < MANY; ++i)
        contacts["c" + QString::number(i)] = QJsonObject{{"userId", QString::number(1000 + i)}};
    server.on("/api/client/init", QJsonObject{{"contacts", contacts}});
    const auto known = [] { return int(DuoService::instance().getCachedDuos().size()); };
    int told = 0, knownWhenTold = 0;
    Store::instance().signalsOf<LumoDuo>().added.add([&] {
        ++told;
        knownWhenTold = known();
    });

    follow(Lumo::clientInit({"contacts"}));
    world->clock.settle();
    EXPECT_GT(known(), 0);
    EXPECT_LT(known(), MANY) << "the others come in later turns";
    Lumo::clientInit({"users"}); // its answer waits for them
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(told, MANY);
    EXPECT_EQ(knownWhenTold, MANY);

    follow(Lumo::clientInit({"contacts"}));
    follow(Lumo::clientInit({"users"}));
    world->clock.settle();
    Lumo::reset();
    EXPECT_EQ(end(), "REQUEST_PURGED, REQUEST_PURGED");
    EXPECT_EQ(known(), 0);
}

TEST_F(ClientServiceTest, aContactKnownByAnAddressHasAPlaceholder) {
    const LumoDuo *duo = DuoService::instance().processDuoData({{"id", "c9"}, {"viaUserIdentifier", "email_x@y.org"}});
    ASSERT_TRUE(duo);
    EXPECT_EQ(duo->user()->id(), "pending_email_x@y.org");
    EXPECT_EQ(duo->user()->profile()->shortName(), "x@y.org");
    EXPECT_FALSE(duo->user()->chat());
    follow(UserService::instance().getUser(duo->user()->id()));
    EXPECT_EQ(end(), "Temp User");
    EXPECT_FALSE(DuoService::instance().processDuoData({{"id", "c10"}, {"state", "live"}}));
}

TEST_F(ClientServiceTest, namelessContactsAreAskedForOnce) {
    server.on("/api/user/get", R"({"users": {"2": {"contactId": "c2"}}})"); // still without a name
    init(R"({"contacts": {"c2": {"userId": "2"}, "c3": {"userId": "3"}}})");
    settle(10);
    EXPECT_EQ(server.count("/api/user/get"), 1);
    EXPECT_EQ(server.last("/api/user/get").fields["userIds"], R"(["2","3"])");
}

TEST_F(ClientServiceTest, anIdStaysOneSegmentOfItsPath) {
    server.on("/api/user/a?b/get", R"({"userId": "a?b"})");
    follow(UserService::instance().getUser("a?b"));
    follow(UserService::instance().getUser(".."));
    follow(UserService::instance().getUser(""));
    EXPECT_EQ(end(), "INVALID_INPUT, INVALID_INPUT, done");
}

TEST_F(ClientServiceTest, aSearchTellsAWrongAddressFromAFailure) {
    const std::pair<HttpServer::Answer, const char *> cases[] = {
        {R"({"user": {"2": {}}, "contact": {}})", "INVALID_INPUT"},
        {R"({"error": "AUTHENTICATION_FAILED"})", "AUTHENTICATION_FAILED"},
        {R"({"user": {"2": {"username": "bob"}}, "contact": {"c2": {"userId": "2"}}})", "done"},
    };
    for (const auto &[answer, code] : cases) {
        server.on("/api/user/search", answer);
        follow(UserService::instance().searchUserByEmail("bob@example.org"));
        EXPECT_EQ(end(), code);
    }
    EXPECT_EQ(server.last("/api/user/search").fields["identifiers"], R"(["email_bob@example.org"])");
}

TEST_F(ClientServiceTest, liveMessagesComeWhileTheAppWantsThem) {
    auto &service = RealTimeService::instance();
    service.setEnabled(false);
    init(R"({"channel": {"subscribeKey": "k", "channelNames": ["a", "b"]}})");
    EXPECT_FALSE(service.isRunning());
    service.setEnabled(true);
    service.setEnabled(true);
    EXPECT_TRUE(service.isRunning());
    init(R"({"channel": {"subscribeKey": "k", "channelNames": ["b"]}})");
    EXPECT_EQ(realtime->log.join(' '), "+k:a,b -a,b +k:b");

    init(R"({"contacts": {"c2": {"userId": "2"}, "c3": {"userId": "3"}}})");
    realtime->received.dispatch(json(R"({"user": {"userId": "1", "authToken": "SECRET"}, "delete": {"contact": ["c2"]},
                                         "contact": {"contactId": "c3", "userId": "3", "state": "blocking"}})"));
    EXPECT_FALSE(contactOf("2"));
    EXPECT_TRUE(contactOf("3")->isBlocking());
    EXPECT_FALSE(LogLines::lines.join('\n').contains("SECRET"));

    LoginService::instance().logOut();
    EXPECT_FALSE(service.isRunning());
    realtime->received.dispatch(json(R"({"contact": {"contactId": "c4", "userId": "4"}})"));
    EXPECT_FALSE(contactOf("4"));
    settle();
    server.on("/api/realtime/subscribe", R"({"channel": {"subscribeKey": "new", "channelNames": ["c"]}})");
    service.setEnabled(true);
    settle();
    EXPECT_EQ(realtime->log.last(), "+new:c");
}
