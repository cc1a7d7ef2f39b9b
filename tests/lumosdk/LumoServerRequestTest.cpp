/*
 * Tests the requests that go to the server of an app, and the older ServerRequest, which reaches
 * both apps and the platform. follow() notes how a call ends, end() moves the clock and hands over
 * the notes, and token() reads what the server was last sent. The common error handler puts
 * "first" before its code, so the notes also show which calls tell it of their failures and that
 * it is told before the caller.
 */
#include "lumosdk/server/LumoServerRequest.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/server/ServerRequest.h"
#include "lumosdk/services/app/AppService.h"
#include "platform/data/Json.h"
#include "platform/World.h"
#include "support/HttpServer.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

// One server plays all: the platform's, and those of two apps.
struct LumoServerRequestTest : testing::Test {
    QTemporaryDir folder; // records of apps are kept
    World world{Clock::Mode::ByHand, folder.path()};
    HttpServer server;
    LogLines logged;
    QStringList ends;

    LumoServerRequestTest() {
        server.on("/api/ask", "[1]");
        Lumo::config({.appId = "Trivella",
                      .clientType = "free_dev",
                      .clientVersion = "3.2",
                      .serverUrl = server.url("").toString(),
                      .hostPrefix = "http://",
                      .genericErrorHandler = [this](const QString &code) { ends << "first " + code; }},
                     {});
    }
    LumoApp *app(const QString &id) {
        return AppService::instance().processAppData(
            {{"appId", id}, {"authToken", "token for " + id}, {"host", server.url("").authority()}});
    }
    void follow(const Future<QJsonValue> &future) {
        future.onSuccess([this](const QJsonValue &answer) { ends << jsonText(answer); })
            .onError([this](const QString &code) { ends << code; });
    }
    QString end(double milliseconds = 0) {
        EXPECT_TRUE(world.clock.advance(milliseconds));
        return std::exchange(ends, {}).join(", ");
    }
    QString token() { return server.last("/api/ask").fields["authToken"]; }
};

} // namespace

TEST_F(LumoServerRequestTest, eachAppHasItsOwnServerAndToken) {
    follow(LumoServerRequest::call("/ask"));
    // Fails without reaching a server. There is no "first" here, so the common handler is not
    // told.
    EXPECT_EQ(end(), "Tried to make a server request before app.host was set");
    EXPECT_TRUE(LogLines::lines.contains("[Error][LumoSdk] - LumoServerRequest - app or app.host cannot be null!"));

    app("Trivella");
    follow(LumoServerRequest::call("/ask"));
    EXPECT_EQ(end(), "[1]");
    // The record of Trivella does hold a token, but for the app that is running the token of the
    // user counts. Another app, such as Cadenzo below, is asked with the token from its record.
    EXPECT_EQ(token(), "") << "nobody is signed in";
    follow(LumoServerRequest::call("/ask", {{"list", QJsonArray{1}}}, app("Cadenzo")));
    EXPECT_EQ(end(), "[1]");
    EXPECT_EQ(token(), "token for Cadenzo");
    EXPECT_EQ(server.last("/api/ask").fields["clientVersion"], "3.2");

    follow(LumoServerRequest::call("/ask"));
    // The purge of the SDK's calls ends those to apps as well.
    LumoSDKRequest::purgeCalls();
    EXPECT_EQ(end(), "REQUEST_PURGED");
}

TEST_F(LumoServerRequestTest, olderAppsAskInTheirWay) {
    // A path alone does not say which server is meant, so without an app nothing but a line in the
    // log comes of it. A full address, as further below, needs no app and carries just the given
    // fields.
    follow(ServerRequest::call("/ask", {}));
    EXPECT_EQ(end(), "");
    EXPECT_EQ(LogLines::lines.join('|'), "[Error][LumoSdk] - ServerRequest.call - app must not be null");

    follow(ServerRequest::call("/ask", {}, app("Cadenzo")));
    EXPECT_EQ(end(), "[1]");
    EXPECT_EQ(token(), "token for Cadenzo");
    follow(ServerRequest::call(server.url("/api/ask").toString(), {{"a", 1}}));
    EXPECT_EQ(end(), "[1]");
    EXPECT_EQ(server.last("/api/ask").fields, (QMap<QString, QString>{{"a", "1"}}));

    follow(ServerRequest::sdkCall("/ask", {}));
    ServerRequest::purgeCalls();
    // The code is "purged" here, not REQUEST_PURGED as with the newer calls.
    EXPECT_EQ(end(), "first purged, purged");

    server.requests.clear();
    // An error that mentions WrongAnswersFormat is asked about a second time. The server gives the
    // same answer, and the handlers hear of it once.
    server.on("/api/ask", R"({"error": "the error WrongAnswersFormat"})");
    follow(ServerRequest::sdkCall("/ask", {}));
    EXPECT_EQ(end(), "first the error WrongAnswersFormat, the error WrongAnswersFormat");
    EXPECT_EQ(server.count("/api/ask"), 2);
}

TEST_F(LumoServerRequestTest, onlyTheFirstOfEqualOlderCallsEndsTheOthers) {
    const auto callTwice = [this](double first, double second) {
        server.requests.clear();
        // The answer takes 1000 ms, and the two looks are at 500 and 1500, so a time-out of 500
        // shows in the first and the answer in the second.
        server.on("/api/ask", HttpServer::Answer("[1]").late(1000));
        follow(ServerRequest::sdkCall("/ask", {}, HttpRequest::Post, first));
        follow(ServerRequest::sdkCall("/ask", {}, HttpRequest::Post, second));
        const QString early = end(500), late = end(1000);
        EXPECT_EQ(server.count("/api/ask"), 1);
        return early + " | " + late;
    };
    // The second call gives up alone, and the first still gets its answer.
    EXPECT_EQ(callTwice(0, 500), "REQUEST_TIMEOUT | [1]");
    // The time-out of the first ends the shared request for both, so each tells its code and the
    // answer at 1000 ms reaches nobody. The common handler is told once, not twice.
    EXPECT_EQ(callTwice(500, 0), "first REQUEST_TIMEOUT, REQUEST_TIMEOUT, REQUEST_TIMEOUT | ");
}

TEST(EarlyRequestTest, anAppCanAskBeforeItIsConfigured) {
    World world(Clock::Mode::ByHand, {});
    HttpServer server;
    server.on("/api/ask", "{}");
    EXPECT_THROW(LumoSDKRequest::call("/ask"), std::logic_error);
    // Enough for a request to know its address and versions. The full configuration may still
    // follow and replaces 3.1 with 3.2.
    Lumo::preInitConfig({"Trivella", "free_dev", "3.1", server.url("").toString()});
    LumoSDKRequest::call("/ask");
    world.clock.settle();
    EXPECT_EQ(server.last("/api/ask").fields["clientVersion"], "3.1");
    Lumo::config({"Trivella", "free_dev", "3.2", ""}, {});
    EXPECT_EQ(Lumo::settings().clientVersion, "3.2");
}
