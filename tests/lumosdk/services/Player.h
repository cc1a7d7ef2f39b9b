/*
 * Gives the service tests a whole program with one player, whose platform bridges, clock and
 * server the test controls. PlayerTest builds a World on a temporary folder, adds its bridges and
 * then configures the SDK to talk to the local server. Time moves only when a test settles, so
 * late answers and expiry are exact. A test notes outcomes with follow() and collects them with
 * end().
 */
#pragma once
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/login/LoginService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "platform/bridges/DeviceIdBridge.h"
#include "platform/bridges/RealtimeBridge.h"
#include "platform/bridges/SingleSignOn.h"
#include "platform/data/Json.h"
#include "platform/World.h"
#include "support/HttpServer.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

// An empty problem lets log-in and pairing succeed; other text becomes the error code. The user
// info names fb1 whatever the token is.
struct Facebook final : IFacebook {
    QString token, problem;

    Future<> loginWithFacebook() override {
        return problem.isEmpty() ? Future<>::completed() : Future<>::failed(problem);
    }
    Future<> pairWithFacebook() override { return loginWithFacebook(); }
    void logout() override {}
    QString getAccessToken() const override { return token; }
    Future<QJsonObject> getMyUserInfo(const QStringList &) override {
        return Future<QJsonObject>::completed({{"id", "fb1"}});
    }
};

struct DeviceIds final : DeviceIdBridge {
    void getID(const QString &, Answer answer) override { answer("id"); }
    void getIDFV(Answer answer) override { answer("vendor"); }
    void getIDFA(Answer answer) override { answer({}); }
};

// Holds a single text and ignores the names it is given. The object belongs to the World, so each
// start() begins with empty credentials.
struct SharedLogIn final : SingleSignOn {
    QString credentials;
    bool isSupported() const override { return true; }
    void set(const QString &, const QString &text) override { credentials = text; }
    void get(const QString &, std::function<void(const QString &)> answer) override { answer(credentials); }
    void remove(const QString &) override { credentials.clear(); }
};

// Plays the part of the service that delivers live messages.
struct Realtime final : RealtimeBridge {
    // Keeps calls in order, as "+key:a,b" for subscribing and "-a,b" for unsubscribing.
    QStringList log;
    bool isSupported() const override { return true; }
    void subscribe(const QString &key, const QStringList &names) override { log << "+" + key + ":" + names.join(','); }
    void unsubscribe(const QStringList &names) override { log << "-" + names.join(','); }
};

// One player on one device, with a platform that the test plays.
struct PlayerTest : testing::Test {
    LogLines logged;
    QTemporaryDir folder;
    HttpServer server;
    std::shared_ptr<Facebook> facebook = std::make_shared<Facebook>();
    // Declared after the folder and the server, so it is destroyed before them and never outlives
    // what it uses.
    std::unique_ptr<World> world;
    Realtime *realtime = nullptr;
    SharedLogIn *shared = nullptr;
    // The constructor has already started once with false, so a test sets this and calls start()
    // again.
    bool chatSync = false; // from the next start on
    QStringList ends;

    PlayerTest() {
        server.on("/api/tracking/event/batch", "{}");
        server.on("/api/user/account/logout", "{}");
        start();
    }
    // The program, again on the same data.
    void start() {
        // The old program must be gone before the new one opens the same folder; assigning
        // directly would build the new one first.
        world.reset();
        world = std::make_unique<World>(Clock::Mode::ByHand, folder.path());
        // Both pointers refer to objects of the current World and have to be taken anew at each
        // start.
        realtime = &world->add<RealtimeBridge, Realtime>();
        shared = &world->add<SingleSignOn, SharedLogIn>();
        world->add<DeviceIdBridge, DeviceIds>();
        DeviceFacts::instance().model = "model";
        DeviceFacts::instance().osVersion = "19";
        LumoBridgeManager bridges;
        bridges.facebook = facebook;
        bridges.singleSignOn.open("maker");
        Lumo::config({.appId = "Trivella",
                      .clientType = "free_dev",
                      .clientVersion = "3.2",
                      .serverUrl = server.url("").toString(),
                      .passwordSuffix = "suffix",
                      .graphApiUrl = "http://graph",
                      .hostPrefix = "http://",
                      .chatSync = chatSync},
                     std::move(bridges));
    }
    // The platform tells the app of its own server, which the same test plays.
    void meetServerOfApp() {
        // The host is given with its port but without a scheme, which hostPrefix supplies. The
        // appId has to match the configured one.
        AppService::instance().processAppData({{"appId", "Trivella"}, {"host", server.url("").authority()}});
    }
    void signIn(const QString &id) {
        // The token is made from the id, as in "token of 1", so a test can tell whose token was
        // sent. Signing in over another player needs no log-out first.
        server.on("/api/user/account/authenticate", QJsonObject{{"userId", id}, {"authToken", "token of " + id}});
        LoginService::instance().logInWithEmail(id + "@example.org", "secret");
        settle();
        ASSERT_TRUE(Lumo::me());
        ASSERT_EQ(Lumo::me()->id(), id);
    }
    void settle(double milliseconds = 0) { ASSERT_TRUE(world->clock.advance(milliseconds)); }

    // Notes how it ends.
    template <class T> void follow(const Future<T> &future) {
        // Outcomes are noted in the order in which they happen, not in which the calls were made;
        // one that fails at once comes before one that waits.
        future.onSuccess([this] { ends << "done"; }).onError([this](const QString &code) { ends << code; });
    }
    QString end() {
        // Finishes what is due now without moving the time, then empties the list. An empty result
        // means that nothing has ended or that one call failed with an empty code.
        settle();
        return std::exchange(ends, {}).join(", ");
    }
    // Expects valid JSON with an object at the top, as the parsed result is dereferenced directly.
    static QJsonObject json(const QString &text) { return parseJson(text)->toObject(); }
};
