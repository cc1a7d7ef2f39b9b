/*
 * Runs the real client against a local HTTP server with a clock moved by hand. Requests wait until
 * a version check has delivered the address of the game server; then they are sent, repeated where
 * useful, and end in a done or a failure callback. Host stands in for the application and records
 * the popups, while the fixture collects the callbacks in ends. A test usually prepares answers on
 * the server, makes its requests and calls end() to let time pass and see what finished.
 */
#include "logic/server/ServerCallManager.h"

#include "logic/Settings.h"
#include "lumosdk/core/Lumo.h"
#include "platform/World.h"
#include "support/CutNetwork.h"
#include "support/HttpServer.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>

namespace {

// The token depends on the user, so an empty user id also means an empty token. Popups are only
// written down, in the order they are asked for.
struct Host : IServerCallHost {
    QStringList shown;
    QString user = "7";
    int screen = 0;
    QString getUserId() const override { return user; }
    QString getServerToken() const override { return user.isEmpty() ? "" : "secret"; }
    int screenNumber() const override { return screen; }
    void showNoInternetConnectionPopup() override { shown << "offline"; }
    void showServerErrorPopup() override { shown << "server error"; }
};

struct ServerCallManagerTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    LogLines logged;
    HttpServer server;
    CutNetwork &network = world.add<NetworkInfoBridge, CutNetwork>();
    Host host;
    // Declared after world, server and host, so it is destroyed before them.
    std::unique_ptr<ServerCallManager> client;
    QStringList ends;

    ServerCallManagerTest() {
        Lumo::config({"Trivella", "free_prod", "3.2", ""}, {});
        Settings::instance().set("CHECK_VERSION_URL", server.url("/version/").toString());
        // The version answer points back to this same server, which is why the game requests below
        // are expected under /game/.
        server.on("/version/", QJsonObject{{"serverUrl", server.url("/game/").toString()}});
        client = std::make_unique<ServerCallManager>(host);
    }
    // Notes the name and the error text of the answer. A success has no error and leaves "stats "
    // with a trailing space, which the expected strings must keep.
    ServerCallManager::Done note(const QString &name) {
        return [this, name](const JsonReader &answer) { ends << name + ' ' + answer.text("error"); };
    }
    // Starts the version check without waiting for it; the answer arrives once end() moves the
    // clock.
    void findServer() {
        client->checkVersion([](const ServerCallManager::Version &version) { EXPECT_TRUE(version.isRight); });
    }
    // Returns what has ended since the last call and empties the list, so a result is never seen
    // twice. With 0 milliseconds it handles what is due without moving time on.
    QString end(double milliseconds = 0) {
        EXPECT_TRUE(world.clock.advance(milliseconds));
        ends.sort(); // requests under way at once end in any order
        return std::exchange(ends, {}).join(", ");
    }
};

} // namespace

TEST_F(ServerCallManagerTest, earlyRequestsWaitForOneVersionCheck) {
    server.on("/game/quiz/stats/", "{}");
    server.on("/game/user/passwordemail/", "{}");
    // Neither request is preceded by findServer(), so they start the version check themselves and
    // have to share it.
    client->getStats("7", "8", note("stats"));
    client->resetPassword("a+b@x.org", "en", note("mail"));
    EXPECT_EQ(end(), "mail , stats ");
    EXPECT_EQ(server.count("/version/"), 1);
    const auto stats = server.last("/game/quiz/stats/").fields, mail = server.last("/game/user/passwordemail/").fields;
    EXPECT_EQ(stats["authToken"], "secret");
    EXPECT_EQ(stats["version"], "3.2");
    // v starts from the wall time but must also differ between requests made at the same moment,
    // since the clock stands still here.
    EXPECT_GE(stats["v"].toLongLong(), world.clock.wallTime());
    EXPECT_NE(stats["v"], mail["v"]) << "a request that comes twice was repeated";
    EXPECT_EQ(mail["email"], "a+b@x.org");
    EXPECT_FALSE(mail.contains("authToken"));
}

TEST_F(ServerCallManagerTest, whoWaitsForTheVersionGoesOnWaitingUntilTheServerAnswers) {
    server.on("/game/quiz/stats/", "{}");
    // An answer that isn't JSON, as from a hotspot's login page, shows an error but keeps the
    // request waiting. Only a proper refusal from the server drops it.
    server.on("/version/", "<html>Please log in to this hotspot</html>");
    client->getStats("7", "8", note("stats"));
    EXPECT_EQ(end(), "");
    EXPECT_EQ(host.shown.join(' '), "server error");
    server.on("/version/", QJsonObject{{"error", "DeprecatedVersion"}});
    // Empty until the callback runs, which tells a false answer from no answer at all.
    std::optional<bool> isRight;
    client->checkVersion([&](const ServerCallManager::Version &version) { isRight = version.isRight; });
    EXPECT_EQ(end(), "") << "a refused build drops what waits";
    EXPECT_EQ(isRight, false);
}

TEST_F(ServerCallManagerTest, aRequestIsRepeatedOnceWhereThatCanHelp) {
    using Answer = HttpServer::Answer;
    // The body must be exactly UnexpectedError, or empty, for a status of 500 to be repeated;
    // without a connection there is no second try. Errors inside a JSON answer reach the done
    // callback without a popup, even after a repeat.
    const struct {
        Answer answer;
        bool connected;
        int sent;
        QString end, shown;
    } cases[] = {
        {R"({"error":"WrongAnswersFormat"})", true, 2, "nudge WrongAnswersFormat", ""},
        {R"({"error":"NotUserTurn"})", true, 1, "nudge NotUserTurn", ""},
        {Answer("UnexpectedError", 500), true, 2, "", "server error"},
        {Answer("Another UnexpectedError", 500), true, 1, "", "server error"},
        {Answer("", 500), true, 2, "", "server error"},
        {Answer("", 500), false, 1, "", "offline"},
    };
    findServer();
    for (const auto &[answer, connected, sent, expected, shown] : cases) {
        server.on("/game/user/nudge/", answer);
        network.connected = connected;
        // The server's count runs on over all cases, so only the difference belongs to this one.
        const int before = server.count("/game/user/nudge/");
        client->nudgeUser("7", "8", {}, note("nudge"));
        EXPECT_EQ(end(), expected);
        EXPECT_EQ(server.count("/game/user/nudge/") - before, sent) << qPrintable(expected + shown);
        EXPECT_EQ(std::exchange(host.shown, {}).join(' '), shown);
    }
}

TEST_F(ServerCallManagerTest, anEmptyAnswerMeansSuccessWhereNothingIsWaitedFor) {
    findServer();
    for (const char *path : {"user/likes/like/", "quiz/finish/", "user/data/", "quiz/get/"})
        server.on(QString("/game/") + path, "");
    // These two need no content, so an empty answer is a success. User data and a quiz can't be
    // used without content, so the same answer makes them fail below.
    client->like({"12"}, "7");
    client->sendQuizResult({{"userId", "7"}}, note("result"), [this] { ends << "result failed"; });
    EXPECT_EQ(end(), "result ");
    EXPECT_TRUE(host.shown.isEmpty());
    client->getUserData("7", {}, {}, note("data"), [this] { ends << "no data"; });
    client->getQuiz({{"userId", "7"}}, note("quiz"), [this] { ends << "no quiz"; });
    EXPECT_EQ(end(), "no data, no quiz");
    EXPECT_EQ(host.shown.join(' '), "server error") << "of the quiz; a refresh tells by itself";
}

TEST_F(ServerCallManagerTest, whoHasLeftTheScreenHearsOfNoFailure) {
    findServer();
    server.on("/game/quiz/stats/", HttpServer::Answer("down", 503));
    client->getStats("7", "8", note("stats"), [this] { ends << "failed"; });
    // The screen changes after the request but before its answer is handled. The failure callback
    // still runs; only the popup is held back.
    ++host.screen;
    EXPECT_EQ(end(), "failed");
    EXPECT_TRUE(host.shown.isEmpty());
}

TEST_F(ServerCallManagerTest, whatWasAskedForDuringAChangeMayBeOutOfDate) {
    findServer();
    // Lets the version check finish first, so that the purchase is sent at once.
    end();
    server.on("/game/user/powerup/add", HttpServer::Answer("{}").late(500));
    int ended = 0;
    client->changesEnded.add([&] { ++ended; });
    const int before = client->changes();
    client->purchasePowerUp({{"userId", "7"}, {"productId", "popcorn3"}}, note("bought"));
    // Taken while the purchase is under way. Data requested now may come from before or after it,
    // so this mark counts as changed both during the purchase and after it; only a mark taken
    // after the end is current.
    const int meanwhile = client->changes();
    EXPECT_TRUE(client->hasChangedSince(meanwhile)) << "it is under way";
    EXPECT_EQ(end(1000), "bought ");
    EXPECT_TRUE(client->hasChangedSince(before));
    EXPECT_TRUE(client->hasChangedSince(meanwhile));
    EXPECT_FALSE(client->hasChangedSince(client->changes()));
    EXPECT_EQ(ended, 1);
}

TEST_F(ServerCallManagerTest, aSilentConnectionEndsAfterHalfAMinute) {
    findServer();
    server.on("/game/quiz/finish/", HttpServer::Answer("{}").stalledAt(0));
    client->sendQuizResult({{"userId", "7"}}, note("sent"), [this] { ends << "failed"; });
    // Nothing may fail by 29 seconds. The next call moves on to 69 seconds in all, by which time
    // the silent connection must have been given up.
    EXPECT_EQ(end(29'000), "");
    EXPECT_EQ(end(40'000), "failed");
    EXPECT_TRUE(host.shown.isEmpty());
}

TEST_F(ServerCallManagerTest, aLogOutForgetsWhatThePlayerWaitsFor) {
    server.on("/game/user/data/", HttpServer::Answer("{}").late(500));
    server.on("/game/user/powerup/get", HttpServer::Answer("{}").late(500));
    findServer();
    end();
    client->getUserData("7", "push", {}, note("data"));
    client->getPowerUpsList(note("power-ups"));
    // The requests are already under way and the server still receives them, but their callbacks
    // must not run for a player who has logged out.
    client->forgetPlayer();
    EXPECT_EQ(end(1000), "");
    EXPECT_EQ(server.count("/game/user/data/"), 1);
    EXPECT_FALSE(LogLines::lines.join('\n').contains("secret"));
}

TEST_F(ServerCallManagerTest, pingsGoOnForSixMinutesAfterTheLastRequest) {
    server.on("/game/user/ping/", "{}");
    findServer();
    // 1000 seconds go well past the six minutes. Twelve pings make one every 30 seconds over that
    // time; had they gone on at that rate, there would be about 33.
    end(1000'000);
    EXPECT_EQ(server.count("/game/user/ping/"), 12);
}
