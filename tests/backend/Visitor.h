#pragma once
#include "Backend.h"
#include "logic/server/ServerCallManager.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "platform/data/Json.h"
#include "platform/net/HttpTransport.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QJsonArray>
#include <QTemporaryDir>

// Someone at a device who talks to both back ends through the clients of the game.
class Visitor : public IServerCallHost {
public:
    explicit Visitor(backend::Backend &backend) {
        backend.introduce();
        _game = std::make_unique<ServerCallManager>(*this);
        _game->checkVersion([](const ServerCallManager::Version &version) { EXPECT_TRUE(version.isRight); });
    }

    QString id, token;

    // What the platform answers, a refusal with its `error`.
    QJsonObject platform(const QString &path, QJsonObject fields = {}) {
        QJsonObject answer;
        fields["authToken"] = token;
        LumoSDKRequest::call(path, fields).onResult([&](const Either<QJsonObject> &result) {
            answer = result.isRight() ? result.getRight() : QJsonObject{{"error", result.getLeft().type()}};
        });
        settle();
        return answer;
    }
    // What the game server answers to an operation of its client.
    template <class Operation, class... Args> QJsonObject game(Operation operation, const Args &...args) {
        QJsonObject answer;
        const ServerCallManager::Done done = [&](const JsonReader &json) { answer = json.all(); };
        if constexpr (std::is_invocable_v<Operation, ServerCallManager &, Args..., decltype(done)>)
            std::invoke(operation, *_game, args..., done);
        else
            std::invoke(operation, *_game, args..., done, ServerCallManager::Failed());
        settle();
        return answer;
    }

    // The player's record and all challenges.
    QJsonValue data() { return game(&ServerCallManager::getUserData, id, QString(), QString()); }

    void signUp(const QString &email) {
        const QJsonObject me = platform("/user/account/create", {{"email", email}, {"deviceId", "device"}});
        id = me["userId"].toString();
        token = me["authToken"].toString();
        game(&ServerCallManager::getOrCreateVasto, QJsonObject{{"authToken", token}});
    }

private:
    QString getUserId() const override { return id; }
    QString getServerToken() const override { return token; }
    void showNoInternetConnectionPopup() override { ADD_FAILURE() << "offline"; }
    int screenNumber() const override { return 0; }
    void showServerErrorPopup() override { ADD_FAILURE() << "server error"; }
    // A moment goes by, as between any two things that a person does.
    static void settle() { EXPECT_TRUE(World::current().clock.advance(1)); }

    std::unique_ptr<ServerCallManager> _game;
};

// What a server that needs no client of its own answers to a form.
inline QJsonObject ask(const QUrl &address, const QJsonObject &fields) {
    QJsonObject answer;
    HttpTransport::instance().send({.method = HttpRequest::Post, .url = address, .fields = fields},
                                   [&](const HttpAnswer &given) { answer = parseJson(given.text())->toObject(); });
    EXPECT_TRUE(World::current().clock.advance(1));
    return answer;
}

struct BackendTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    QTemporaryDir folder;
    backend::Backend backend{folder.path()};
    std::unique_ptr<Visitor> ann;

    BackendTest() {
        Lumo::config({"Trivella", "free_prod", "1.0", backend.settings().at("PLATFORM_URL")}, {});
        ann = std::make_unique<Visitor>(backend);
        ann->signUp("ann@x.org");
    }
};
