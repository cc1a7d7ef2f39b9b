#pragma once
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/login/LoginService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "platform/bridges/RealtimeBridge.h"
#include "platform/data/Json.h"
#include "platform/World.h"
#include "support/HttpServer.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

// The device of a player, as the platform's SDK sees it.
struct Device final : IDeviceIdProvider, IDeviceUtil, INativeCapabilities, IFacebook, ISingleSignOn {
    QString facebookToken, facebookProblem, credentials;

    Future<> init() override { return Future<>::completed(); }
    QString getID() const override { return "id"; }
    QString getIDFV() const override { return "vendor"; }
    QString getIDFA() const override { return {}; }
    QString getDeviceModel() const override { return " model"; }
    QString getOSVersion() const override { return "19"; }
    bool canOpenURL(const QString &) const override { return false; }

    Future<> loginWithFacebook() override {
        return facebookProblem.isEmpty() ? Future<>::completed() : Future<>::failed(facebookProblem);
    }
    Future<> pairWithFacebook() override { return loginWithFacebook(); }
    void logout() override {}
    QString getAccessToken() const override { return facebookToken; }
    Future<QJsonObject> getMyUserInfo(const QStringList &) override {
        return Future<QJsonObject>::completed({{"id", "fb1"}});
    }

    bool isSupported() const override { return true; }
    void setLoginCredentials(const QString &text) override { credentials = text; }
    Future<QString> getLoginCredentials() override { return Future<QString>::completed(credentials); }
    void removeLoginCredentials() override { credentials.clear(); }
};

// Plays the part of the service that delivers live messages.
struct Realtime final : RealtimeBridge {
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
    std::shared_ptr<Device> device = std::make_shared<Device>();
    std::unique_ptr<World> world;
    Realtime *realtime = nullptr;
    QStringList ends;

    PlayerTest() {
        server.on("/api/tracking/event/batch", "{}");
        server.on("/api/user/account/logout", "{}");
        start();
    }
    // The program, again on the same data.
    void start() {
        world.reset();
        world = std::make_unique<World>(Clock::Mode::ByHand, folder.path());
        realtime = &world->add<RealtimeBridge, Realtime>();
        LumoBridgeManager bridges;
        bridges.deviceIDProvider = device;
        bridges.deviceUtil = device;
        bridges.nativeCapabilities = device;
        bridges.facebook = device;
        bridges.singleSignOn = device;
        Lumo::config({"Trivella", "free_dev", "3.2", server.url("").toString(), "suffix", "http://graph"},
                     std::move(bridges));
    }
    void signIn(const QString &id) {
        server.on("/api/user/account/authenticate", QJsonObject{{"userId", id}, {"authToken", "token of " + id}});
        LoginService::instance().logInWithEmail(id + "@example.org", "secret");
        settle();
        ASSERT_TRUE(Lumo::me());
        ASSERT_EQ(Lumo::me()->id(), id);
    }
    void settle(double milliseconds = 0) { ASSERT_TRUE(world->clock.advance(milliseconds)); }

    // Notes how it ends.
    template <class T> void follow(const Future<T> &future) {
        future.onSuccess([this] { ends << "done"; }).onError([this](const QString &code) { ends << code; });
    }
    QString end() {
        settle();
        return std::exchange(ends, {}).join(", ");
    }
    static QJsonObject json(const QString &text) { return parseJson(text)->toObject(); }
};
