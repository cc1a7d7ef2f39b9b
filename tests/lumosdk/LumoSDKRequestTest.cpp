/*
 * Sends requests to a small HTTP server in the same program and checks what reaches it, what comes
 * back and what is logged. A test sets the answer with server.on(), calls, and then lets end()
 * move the clock, during which the calls run. Their names or error codes gather in ends, in the
 * order in which they arrive, and end() hands them over and empties the list. So each end() tells
 * only what has happened since the one before.
 */
#include "lumosdk/server/LumoSDKRequest.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoJSONRequest.h"
#include "lumosdk/services/account/LumoMe.h"
#include "platform/data/Json.h"
#include "platform/World.h"
#include "support/CutNetwork.h"
#include "support/HttpServer.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>

namespace {

struct LumoSDKRequestTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    HttpServer server;
    CutNetwork &network = world.add<NetworkInfoBridge, CutNetwork>();
    LogLines logged;
    QStringList ends;

    // The server is declared before this runs, so its address is known and becomes that of the
    // platform.
    LumoSDKRequestTest() { Lumo::config({"Trivella", "free_dev", "3.2", server.url("").toString()}, {}); }
    Future<QJsonObject> call(const QJsonObject &payload = {}, double timeout = 0) {
        // An answer without a name leaves an empty entry, so it still shows as a comma between
        // others.
        return LumoSDKRequest::call("/ask", payload, timeout)
            .onSuccess([this](const QJsonObject &answer) { ends << answer["name"].toString(); })
            .onError([this](const QString &code) { ends << code; });
    }
    // How the calls have ended that are under way.
    QString end(double milliseconds = 0) {
        EXPECT_TRUE(world.clock.advance(milliseconds));
        return std::exchange(ends, {}).join(", ");
    }
    // The token belongs to the account and not to the user, so both records are needed before the
    // id is set.
    void logIn(const QString &token) {
        auto &me = Store::instance().findOrCreate<LumoMe>("1");
        me.setAccount(&Store::instance().findOrCreate<LumoAccount>("1"));
        me.account()->take({{"authToken", token}});
        Lumo::setMeID("1");
    }
};

} // namespace

TEST_F(LumoSDKRequestTest, itCarriesTheVersionsAndTheTokenUnlessItBringsOne) {
    server.on("/api/ask", R"({"name": "Zoë"})");
    call({{"list", QJsonArray{1, 2}}, {"none", QJsonValue()}});
    EXPECT_EQ(end(), "Zoë");
    const auto fields = server.last("/api/ask").fields;
    // The whole map is compared: null is left out, a list travels as JSON text, and without a user
    // there is no authToken.
    EXPECT_EQ(fields, (QMap<QString, QString>{{"apiVersion", "1.4.0"}, {"clientVersion", "3.2"}, {"list", "[1,2]"}}));

    logIn("mine");
    call();
    end();
    EXPECT_EQ(server.last("/api/ask").fields["authToken"], "mine");
    call({{"authToken", "of the account that was tapped"}});
    end();
    EXPECT_EQ(server.last("/api/ask").fields["authToken"], "of the account that was tapped");
}

TEST_F(LumoSDKRequestTest, aCharacterMayArriveInTwoPieces) {
    // The é takes bytes 10 and 11 of the answer, counted from 0, so the cut at 11 falls between
    // its two halves. Decoding each piece by itself would spoil it.
    server.on("/api/ask", HttpServer::Answer(R"({"name": "é"})").splitAt(11));
    call();
    EXPECT_EQ(end(), "é");
}

TEST_F(LumoSDKRequestTest, anErrorBringsItsCodeAndData) {
    server.on("/api/ask", R"({"error": "USER_NOT_FOUND", "reason": "typed"})");
    // This handler is added after the one in call() and so comes second. It takes the whole error,
    // of which the other one gets the code alone.
    call().onError([this](const ServerError &error) { ends << error.data()["reason"].toString(); });
    EXPECT_EQ(end(), "USER_NOT_FOUND, typed");
    // error counts only if it holds something: false and "" let the answer through. Text that is
    // no JSON brings neither a name nor a code.
    const std::pair<const char *, const char *> cases[] = {
        {R"({"error": false, "name": "fine"})", "fine"},
        {R"({"error": "", "name": "fine"})", "fine"},
        {"<html>", ""},
    };
    for (const auto &[answer, expected] : cases) {
        server.on("/api/ask", answer);
        call();
        EXPECT_EQ(end(), expected) << answer;
    }
}

TEST_F(LumoSDKRequestTest, aBrokenConnectionIsTriedOnceMore) {
    int sent = 0;
    server.on("/api/ask", [&]() -> HttpServer::Answer {
        // The first answer breaks off, the second is whole. The caller hears of the second alone;
        // the first leaves just a line in the log.
        return ++sent == 1 ? HttpServer::Answer("").cutAt(HttpServer::Answer::FIRST) : R"({"name": "second"})";
    });
    call();
    EXPECT_EQ(end(), "second");
    EXPECT_EQ(LogLines::lines.filter("IOERROR").size(), 1);
    EXPECT_EQ(LogLines::lines.filter("SEND").size(), 2);

    // Both come with status 500, but only the body UnexpectedError is worth a second attempt.
    const std::tuple<HttpServer::Answer, int, const char *> cases[] = {
        {HttpServer::Answer("UnexpectedError", 500), 2, LumoSdkErrors::IO_ERROR},
        {HttpServer::Answer("broken", 500), 1, LumoSdkErrors::IO_ERROR},
    };
    for (const auto &[answer, times, code] : cases) {
        server.requests.clear();
        server.on("/api/ask", answer);
        call();
        EXPECT_EQ(end(), code);
        EXPECT_EQ(server.count("/api/ask"), times);
    }

    // The server still answers with the last case, "broken". The request goes out although the
    // network is down, and its failure is then told as a lack of connection.
    network.connected = false;
    server.requests.clear();
    call();
    EXPECT_EQ(end(), LumoSdkErrors::NOT_CONNECTED);
    EXPECT_EQ(server.count("/api/ask"), 1);
}

TEST_F(LumoSDKRequestTest, equalCallsShareOneAnswerUntilItIsThere) {
    server.on("/api/ask", R"({"name": "Ann"})");
    // Three requests for four calls: the two equal ones at the start share one, the call with
    // other has its own, and so has the one made from the handler. The second end() finds nothing
    // left to report.
    call().onSuccess([this] { call(); }); // not the same one: its answer is old by now
    call();
    call({{"other", 1}});
    end();
    EXPECT_EQ(end(), "");
    EXPECT_EQ(server.count("/api/ask"), 3);
}

TEST_F(LumoSDKRequestTest, aPurgeDropsAnswersButNotTheirRequests) {
    server.on("/api/ask", R"({"name": "of the last player"})");
    call();
    // The first call ends at once with its own code. The second is equal to it but must not join
    // it, or the next player would get the answer meant for the last one.
    LumoSDKRequest::purgeCalls();
    server.on("/api/ask", R"({"name": "of the next player"})");
    call();
    EXPECT_EQ(end(), "REQUEST_PURGED, of the next player");
    EXPECT_EQ(server.count("/api/ask"), 2);
}

TEST_F(LumoSDKRequestTest, anAnswerThatNeverComesEndsTheCall) {
    server.on("/api/ask", HttpServer::Answer("").stalledAt(HttpServer::Answer::FIRST));
    call({}, 30'000);
    // One millisecond short of the limit nothing has happened; the next one ends the call.
    EXPECT_EQ(end(29'999), "");
    EXPECT_EQ(end(1), LumoSdkErrors::REQUEST_TIMEOUT);
    EXPECT_EQ(end(100'000), "");
    EXPECT_EQ(server.count("/api/ask"), 1) << "what has failed does not arrive later";

    call(); // without a time-out of its own: two attempts of a minute
    // 2 × 60,000 ms make 120,000. The code differs from the one above: here the attempts have
    // failed, not the caller's own limit.
    EXPECT_EQ(end(119'999), "");
    EXPECT_EQ(end(1), LumoSdkErrors::IO_ERROR);

    server.on("/api/ask", R"({"name": "again"})");
    // Equal to the call that failed, yet it is sent afresh instead of sharing that failure.
    call();
    EXPECT_EQ(end(), "again");
}

TEST_F(LumoSDKRequestTest, anyJsonIsAnAnswer) {
    server.on("/api/ask", "[1, 2]");
    call();
    LumoSDKRequest::request("/ask").onSuccess([this](const QJsonValue &answer) { ends << jsonText(answer); });
    // The empty entry after the comma is from call(), which wants an object and finds no name in a
    // list; request() passes the list on.
    EXPECT_EQ(end(), "[1,2], ");
}

TEST_F(LumoSDKRequestTest, aRequestCanBeFollowedAndHeldBack) {
    // Three of the six bytes arrive first, hence the progress of 0.5 before 1.
    server.on("/api/ask", HttpServer::Answer("[1, 2]").splitAt(3));
    const auto note = [this](const auto &word) { ends << word; };
    const auto request = LumoSDKRequest::request("/ask")
                             .onProgress([&](double progress) { note(QString::number(progress)); })
                             .onSuccess([&] { note("done"); });
    EXPECT_EQ(end(), "0.5, 1, done");

    const LumoURLRequest late = LumoSDKRequest::request("/ask");
    // Has to be set before the answer is there: it holds back the result for 500 ms. Afterwards it
    // only leaves a line in the log, as does a second send().
    late.responseDelay(500);
    late.onSuccess([&] { note("done"); });
    EXPECT_EQ(end(499), "");
    EXPECT_EQ(end(1), "done");
    late.responseDelay(500);
    EXPECT_TRUE(LogLines::lines.last().endsWith("request completed, cannot set responseDelay"));
    late.send(0);
    EXPECT_TRUE(LogLines::lines.last().endsWith("already sent, cannot be reused"));
}

TEST_F(LumoSDKRequestTest, anyAddressCanBeAsked) {
    server.on("/page", "[1]");
    const QString page = server.url("/page").toString();
    const auto note = [this](const QJsonValue &answer) { ends << jsonText(answer); };
    // This class gives the body as text, so it shows up in quotes, while LumoJSONRequest parses
    // it. Neither versions nor a token are added to the fields.
    LumoURLRequest::call(page, {{"q", "a b"}}, HttpRequest::Get).onSuccess(note);
    EXPECT_EQ(end(), "\"[1]\"");
    EXPECT_EQ(server.last("/page").fields, (QMap<QString, QString>{{"q", "a b"}}));
    LumoJSONRequest::call(page).onSuccess(note);
    EXPECT_EQ(end(), "[1]");
    // The common handler comes before the one of the call, and does not replace it.
    LumoURLRequest::genericErrorHandler() = [this](const QString &code) { ends << "first " + code; };
    LumoJSONRequest::call(server.url("/missing").toString()).onError([this](const QString &code) { ends << code; });
    EXPECT_EQ(end(), "first ioError, ioError");
}

TEST_F(LumoSDKRequestTest, itTellsWhetherThereIsAConnection) {
    Lumo::onConnectionStatusChange().add([this](bool isConnected) { ends << (isConnected ? "back" : "lost"); });
    server.on("/api/ask", HttpServer::Answer("", 500));
    network.connected = false;
    call();
    call({{"other", 1}});
    // Two calls fail, but the loss is told once, and before the calls hear of their errors.
    EXPECT_EQ(end(), "lost, NOT_CONNECTED_ERROR, NOT_CONNECTED_ERROR");
    EXPECT_FALSE(Lumo::isConnected());
    // network.connected is still false here: an answer that arrives is enough to count as
    // connected again.
    server.on("/api/ask", R"({"name": "Ann"})");
    call();
    EXPECT_EQ(end(), "back, Ann");
}

TEST_F(LumoSDKRequestTest, noSecretReachesTheLog) {
    server.on("/api/ask", R"({"name": "logged", "accounts": [{"authToken": "SECRET-1", "email": "a@b.c"}]})");
    call({{"passwordHash", "SECRET-2"},
          {"newPasswordHash", "SECRET-3"},
          {"fbToken", "SECRET-4"},
          {"emailToken", "SECRET-5"},
          {"token", "SECRET-6"},
          {"authToken", "SECRET-7"}});
    end();
    server.on("/api/ask", R"({"error": "NO", "authToken": "SECRET-8"})");
    call();
    end();
    const QString lines = LogLines::lines.join('\n');
    // Makes sure that answers are logged at all; otherwise the check for secrets would pass on an
    // empty log.
    EXPECT_TRUE(lines.contains("logged"));
    EXPECT_TRUE(lines.contains("[Warn][LumoSdk] - LumoURLRequest -     FAIL"));
    EXPECT_FALSE(lines.contains("SECRET")) << lines.toStdString();
}
