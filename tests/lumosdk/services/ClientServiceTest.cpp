#include "lumosdk/services/Player.h"

#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/client/ClientService.h"
#include "lumosdk/services/client/NotificationService.h"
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
    const SlotPtr loaded = Lumo::dataLoaded().add([&](const QJsonObject &answer) { told << answer.keys().first(); });
    init(
        R"({"users": {"1": {"vip": {"isActive": true, "endDate": "99", "subscription": {"token": "t", "state": "active"}}},
                       "2": {"username": "bob", "vip": {"isActive": true}}, "3": {"username": "eve"}},
             "contacts": {"c2": {"userId": "2"}, "c3": {"userId": "3", "state": "blocking"}},
             "app": {"Cadenzo": {"nbPendingEvents": 4}, "Terrano": {"appId": "Terrano"}, "Fortuzo": {}},
             "availableAppIds": ["Cadenzo", "Terrano"]})");
    EXPECT_EQ(server.last("/api/client/init").fields["fields"], R"(["users","contacts","app"])");
    EXPECT_EQ(server.last("/api/client/init").fields["deviceToken"], "push");
    EXPECT_EQ(told.join(' '), "app c2 c3");
    loaded->remove();
    EXPECT_EQ(Lumo::me()->vip()->endDate(), "99");
    EXPECT_TRUE(UserService::instance().getCachedUserById("2")->hasVIP());
    EXPECT_TRUE(contactOf("2")->chat());
    EXPECT_TRUE(contactOf("3")->isBlocking());
    EXPECT_EQ(AppService::instance().getCachedApp("Cadenzo")->numPendingEvents(), 4);
    QStringList available;
    for (const LumoApp *app : AppService::instance().getCachedAppsAvailableToUser())
        available << app->id();
    EXPECT_EQ(available.join(' '), "Cadenzo Terrano");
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

    const LumoUser *placeholder = duo->user();
    DuoService::instance().processDuoData({{"id", "c9"}, {"userId", "9"}});
    EXPECT_EQ(duo->user()->id(), "9") << "has joined";
    EXPECT_TRUE(placeholder->duos().empty());
}

TEST_F(ClientServiceTest, whoIsNotSignedInGetsNothing) {
    LoginService::instance().logOut();
    server.on("/api/client/init", R"({"users": {"2": {"username": "bob"}}})");
    QStringList answers;
    Lumo::clientInit({"users"}).onSuccess([&](const QJsonObject &answer) { answers << answer.keys().join(' '); });
    settle();
    EXPECT_EQ(answers, QStringList(""));
}

TEST_F(ClientServiceTest, namelessContactsAreAskedForOnce) {
    server.on("/api/user/get", R"({"users": {"2": {"contactId": "c2"}}})"); // still without a name
    init(R"({"contacts": {"c2": {"userId": "2"}, "c3": {"userId": "3"}}})");
    settle(10);
    EXPECT_EQ(server.count("/api/user/get"), 1);
    EXPECT_EQ(server.last("/api/user/get").fields["userIds"], R"(["2","3"])");
}

TEST_F(ClientServiceTest, aRefreshBringsWhatIsNewAgainAndAgain) {
    auto &client = ClientService::instance();
    const auto asked = [this] { return server.count("/api/client/refresh"); };
    client.refresh();
    client.setClientRefresh(true);
    init(R"({"contacts": {"c2": {"userId": "2"}}, "updateTime": "t1", "refreshRate": 1000})");
    EXPECT_EQ(asked(), 0) << "nothing is known yet that could be refreshed";

    server.on("/api/client/refresh", R"({"contacts": {"c3": {"userId": "3"}}, "updateTime": "t2"})");
    settle(999);
    EXPECT_EQ(asked(), 0);
    settle(1);
    EXPECT_EQ(server.last("/api/client/refresh").fields["latestUpdateTime"], "t1");
    EXPECT_TRUE(contactOf("2") && contactOf("3"));

    server.on("/api/client/refresh", R"({"error": "SERVER_ERROR"})");
    settle(1000);
    EXPECT_EQ(server.last("/api/client/refresh").fields["latestUpdateTime"], "t2");
    settle(1000);
    EXPECT_EQ(asked(), 3) << "a failure may pass";
    LoginService::instance().logOut();
    settle(5000);
    EXPECT_EQ(asked(), 3);
}

TEST_F(ClientServiceTest, pushNotificationsReachThisDeviceAndOthers) {
    const auto &notifications = NotificationService::instance();
    const auto bob = UserService::instance().processUserData({{"id", "2"}});
    server.on("/api/client/device/login", "{}");
    server.on("/api/client/notification/send", "{}");
    follow(notifications.setPushToken("push"));
    follow(notifications.sendNotification(*bob, "Your turn"));
    EXPECT_EQ(end(), "done, done");
    const auto device = server.last("/api/client/device/login").fields,
               sent = server.last("/api/client/notification/send").fields;
    EXPECT_EQ(device["deviceToken"] + ' ' + device["appBuildKind"] + ' ' + device["deviceOSVersion"],
              "push free_dev 19");
    EXPECT_EQ(sent["senderId"] + ' ' + sent["recipientId"] + ' ' + sent["text"], "1 2 Your turn");
    LoginService::instance().logOut();
    follow(notifications.sendNotification(*bob, "Your turn"));
    EXPECT_EQ(end(), "");
    EXPECT_EQ(server.count("/api/client/notification/send"), 1);
}

TEST_F(ClientServiceTest, theServerTellsItsTime) {
    server.on("/api/time/get", R"({"time": 1700000000.5})");
    double time = 0;
    ClientService::instance().serverTime().onSuccess([&](double now) { time = now; });
    settle();
    EXPECT_EQ(time, 1700000000.5);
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

    QStringList news;
    service.registerProcessor("score", [](const QJsonObject &) { FAIL() << "it was replaced"; });
    service.registerProcessor("score", [&](const QJsonObject &score) { news << loose::text(score["points"]); });
    service.registerDeleter("score", [&](const QString &id) { news << "-" + id; });
    const QJsonObject message = json(R"({"score": {"points": 5}, "delete": {"score": ["s1", "s2"]}})");
    realtime->received.dispatch(message);
    service.unregisterProcessor("score");
    service.unregisterDeleter("score");
    realtime->received.dispatch(message);
    EXPECT_EQ(news.join(' '), "-s1 -s2 5");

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
