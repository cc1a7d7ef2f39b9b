/*
 * Sends requests to a local test server and checks the answers, failures, limits, repeats and
 * cancellations that come out. The server is told per path how to answer, whether broken, late,
 * stalled or endless, and the world's clock is moved by hand, so half a minute of silence passes
 * at once. Answers collect in a list in the order they arrive. Most tests use ask, which waits for
 * exactly one answer; those about time call send and advance the clock themselves.
 */
#include "platform/net/HttpTransport.h"
#include "platform/time/Timer.h"
#include "platform/World.h"
#include "support/HttpServer.h"

#include <gtest/gtest.h>
#include <QJsonArray>
#include <QJsonObject>

namespace {

using Answer = HttpServer::Answer;

struct HttpTransportTest : testing::Test {
    std::unique_ptr<World> world = std::make_unique<World>(Clock::Mode::ByHand, QString());
    HttpServer server;
    std::vector<HttpAnswer> answers;

    // Callers may drop the returned slot and still get their answer; it takes remove() to silence
    // a request.
    SlotPtr send(HttpRequest request) {
        return HttpTransport::instance().send(std::move(request),
                                              [this](const HttpAnswer &answer) { answers.push_back(answer); });
    }
    void beginAnew() {
        // The old world has to go first. Plain assignment would build the new one while the old
        // one still exists.
        world.reset();
        world = std::make_unique<World>(Clock::Mode::ByHand, QString());
    }
    // Clears the list, sends, and lets the clock settle until the request is done. The answer must
    // not arrive inside send, as a caller would not have its slot yet. If none came, an empty
    // answer is returned so that front() isn't called on an empty list.
    HttpAnswer ask(HttpRequest request) {
        answers.clear();
        send(std::move(request));
        EXPECT_TRUE(answers.empty()) << "an answer inside the call";
        EXPECT_TRUE(world->clock.settle());
        EXPECT_EQ(answers.size(), 1u);
        return answers.empty() ? HttpAnswer() : answers.front();
    }
};

} // namespace

TEST_F(HttpTransportTest, fieldsArriveAsTheyWereSent) {
    // These characters have a meaning in addresses, forms or headers, so one that is not encoded
    // would split or change the field.
    const QString name = "a+b@x.org & Łódź 100%=\"1\"\r\n";
    const QJsonObject fields{
        {"name", name}, {"none", QJsonValue::Null}, {"list", QJsonArray{1, "a"}}, {"v", qint64(1'700'000'000'123)}};
    // The bytes end like the start of a multipart boundary, which must not be taken for the end of
    // the file.
    const HttpFile picture{"Filedata", "picture.jpg", "application/octet-stream",
                           QByteArray(100'000, '\xff') + "\r\n--"};
    // The same fields go out in an address, in a form and in a multipart body. The address brings
    // a field of its own, %2B; encoded carelessly it would go out as a bare +, which a form reads
    // as a blank.
    for (const HttpRequest &request : {
             HttpRequest{.url = server.url("/form?first=%2B"), .fields = fields},
             HttpRequest{.method = HttpRequest::Post, .url = server.url("/form?first=%2B"), .fields = fields},
             HttpRequest{
                 .method = HttpRequest::Post, .url = server.url("/form?first=%2B"), .fields = fields, .file = picture},
         }) {
        ask(request);
        const HttpServer::Request arrived = server.last("/form");
        EXPECT_EQ(arrived.method, request.method == HttpRequest::Get ? "GET" : "POST");
        EXPECT_EQ(arrived.fields["name"], name);
        EXPECT_EQ(arrived.fields["list"], "[1,\"a\"]");
        EXPECT_EQ(arrived.fields["v"], "1700000000123");
        EXPECT_EQ(arrived.fields["first"], "+");
        EXPECT_FALSE(arrived.fields.contains("none"));
        EXPECT_EQ(arrived.body.contains(picture.bytes), request.file.has_value());
    }
}

TEST_F(HttpTransportTest, aFailureSaysWhatCameAllTheSame) {
    server.on("/fine", "Łódź");
    server.on("/broken", Answer("UnexpectedError", 500));
    server.on("/unchanged", Answer("", 304));
    server.on("/long", QByteArray(2000, 'x'));
    server.on("/away", Answer("", 302).with("Location", server.url("/fine").toEncoded()));
    // A redirect may lead to another web address but not to a local file. The status stays 302, as
    // that answer did arrive.
    server.on("/trap", Answer("", 302).with("Location", "file:///etc/hostname"));
    const struct {
        QUrl url;
        int status;
        QString failure, text;
    } cases[] = {
        {server.url("/fine"), 200, "", "Łódź"},
        {server.url("/away"), 200, "", "Łódź"},
        {server.url("/broken"), 500, "InternalServerError", "UnexpectedError"},
        {server.url("/unchanged"), 304, "StatusError", ""},
        {server.url("/nothing"), 404, "ContentNotFoundError", ""},
        {server.url("/long"), 200, "TooLongError", ""},
        {server.url("/trap"), 302, "ProtocolUnknownError", ""},
        {QUrl("file:///etc/hostname"), 0, "ProtocolUnknownError", ""},
        {QUrl(), 0, "ProtocolUnknownError", ""},
    };
    for (const auto &expected : cases) {
        // The limit of 1000 lets the short texts through and stops /long with its 2000 bytes, of
        // which nothing is handed over.
        const HttpAnswer answer = ask({.url = expected.url, .largestAnswer = 1000});
        EXPECT_EQ(answer.failure, expected.failure) << qPrintable(expected.url.toString());
        EXPECT_EQ(answer.succeeded(), expected.failure.isEmpty());
        EXPECT_EQ(answer.status, expected.status);
        EXPECT_EQ(answer.text(), expected.text);
    }
    // The refusal must leave no trace: the same address works again once the server is back.
    server.goDown();
    EXPECT_EQ(ask({.url = server.url("/fine")}).failure, "ConnectionRefusedError");
    server.comeBack();
    EXPECT_TRUE(ask({.url = server.url("/fine")}).succeeded());
}

TEST_F(HttpTransportTest, aCutAnswerIsAFailureThatKeepsWhatCame) {
    // Places count from the start of the body, so negative ones cut inside the headers. At 3 "abc"
    // would be complete, so the loop stops at 2, where "ab" is kept.
    for (int place = -60; place < 3; ++place) {
        server.on("/cut", Answer("abc").cutAt(place));
        const HttpAnswer answer = ask({.url = server.url("/cut")});
        EXPECT_FALSE(answer.succeeded());
        // QString::left returns the whole text for a negative count, hence the max.
        EXPECT_EQ(answer.text(), QString("abc").left(std::max(place, 0)));
    }
}

TEST_F(HttpTransportTest, aCharacterMayArriveInTwoPieces) {
    // Łódź takes 7 bytes in UTF-8 and the cut falls inside the Ł. The bytes must be joined before
    // they are decoded, while progress counts bytes: 1, then 7.
    server.on("/split", Answer("Łódź").splitAt(1));
    std::vector<qint64> progress;
    const HttpAnswer answer = ask({.url = server.url("/split"), .onProgress = [&](qint64 received, qint64 total) {
                                       progress.push_back(received);
                                       EXPECT_EQ(total, 7);
                                   }});
    EXPECT_EQ(answer.text(), "Łódź");
    EXPECT_EQ(progress, (std::vector<qint64>{1, 7}));
}

TEST_F(HttpTransportTest, aSilentConnectionCountsAsBroken) {
    server.on("/stalled", Answer("abc").stalledAt(1));
    server.on("/late", Answer("late").late(29'999));
    server.on("/too late", Answer("never").late(30'001));
    for (const char *path : {"/stalled", "/late", "/too late"})
        send({.url = server.url(path), .idleTimeout = 30'000});
    // One millisecond short of the limit just /late has answered. The next one ends the other two:
    // /stalled keeps the "a" it got, and /too late, with no headers yet, has status 0.
    ASSERT_TRUE(world->clock.advance(29'999));
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].text(), "late");
    ASSERT_TRUE(world->clock.advance(1));
    ASSERT_EQ(answers.size(), 3u);
    EXPECT_EQ(answers[1].failure, "TimeoutError");
    EXPECT_EQ(answers[1].text(), "a");
    EXPECT_EQ(answers[2].failure, "TimeoutError");
    EXPECT_EQ(answers[2].status, 0);
}

TEST_F(HttpTransportTest, anAnswerThatGrowsTooLongIsBrokenOff) {
    server.on("/flood", Answer("{}").flooding());
    // 10 << 20 is 10,485,760 bytes. The server goes on sending, so the limit has to act while data
    // arrives and not at the end.
    const HttpAnswer flood = ask({.url = server.url("/flood"), .largestAnswer = 10 << 20});
    EXPECT_EQ(flood.failure, "TooLongError");
    EXPECT_LE(flood.body.size(), 10 << 20);
}

TEST_F(HttpTransportTest, anAnswerWithoutEndIsBrokenOff) {
    server.on("/drip", Answer("{}").dripping());
    // The steady drip keeps the idle limit from striking, so the total limit of 100,000 has to.
    // The clock stops 100 ms before and 100 ms after it.
    send({.url = server.url("/drip"), .idleTimeout = 30'000, .longestAnswer = 100'000});
    ASSERT_TRUE(world->clock.advance(99'900));
    EXPECT_TRUE(answers.empty()) << "it may still come to an end";
    ASSERT_TRUE(world->clock.advance(200));
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].failure, "TimeoutError");
    EXPECT_EQ(answers[0].text().trimmed(), "{}");
}

TEST_F(HttpTransportTest, aRequestIsRepeatedOnceWhereItsRuleSaysSo) {
    const auto attempts = [&](const Answer &first, const Answer &second) {
        server.requests.clear();
        // The counter lives in the handler: the first request gets first, later ones second. Both
        // answers are copied in, because the handler outlives this call.
        server.on("/buy", [=, count = 0]() mutable { return count++ ? second : first; });
        const HttpAnswer answer =
            ask({.method = HttpRequest::Post, .url = server.url("/buy"), .repeatIf = [](const HttpAnswer &failed) {
                     return failed.body.isEmpty();
                 }});
        EXPECT_EQ(answer.attempts, server.count("/buy"));
        return QString::number(answer.attempts) + ' ' + answer.text();
    };
    // Cut before the first byte of the body, so the rule above sees an empty answer and asks for a
    // repeat. A 500 with a text doesn't qualify, and after a second failure there is no third
    // attempt.
    const Answer none = Answer("lost").cutAt(Answer::FIRST);
    EXPECT_EQ(attempts("bought", "again"), "1 bought");
    EXPECT_EQ(attempts(Answer("sold out", 500), "again"), "1 sold out");
    EXPECT_EQ(attempts(none, "bought"), "2 bought");
    EXPECT_EQ(attempts(none, none), "2 ");
}

TEST_F(HttpTransportTest, whatIsWorthTheWaitGoesOutOnceMoreAfterAPause) {
    server.on("/buy", Answer("lost").cutAt(Answer::FIRST));
    // The first repeat follows at once and the second after the pause of 5000 ms. The server has
    // thus seen 2 requests at 4000 and 3 at 6000, and the answer is held back until the last has
    // failed.
    send({.method = HttpRequest::Post, .url = server.url("/buy"), .repeatIf = HttpRequest::hasFailed, .pause = 5000});
    ASSERT_TRUE(world->clock.advance(4000));
    EXPECT_EQ(server.count("/buy"), 2);
    EXPECT_TRUE(answers.empty());
    ASSERT_TRUE(world->clock.advance(2000));
    EXPECT_EQ(server.count("/buy"), 3);
    EXPECT_EQ(answers.size(), 1u);
}

TEST_F(HttpTransportTest, stalledRequestsHoldUpNoOther) {
    server.on("/stalled", Answer("").stalledAt(Answer::FIRST));
    server.on("/quick", "quick");
    // Twenty is well past the six connections per host that QNetworkAccessManager opens by
    // default. As ask expects a single answer, none of these may have ended by then.
    for (int i = 0; i < 20; ++i)
        send({.url = server.url("/stalled")});
    EXPECT_EQ(ask({.url = server.url("/quick")}).text(), "quick");
}

TEST_F(HttpTransportTest, aSilencedRequestReachesItsServer) {
    server.on("/batch", "taken");
    const auto unwanted = [](auto &&...) { ADD_FAILURE() << "called after all"; };
    // Removing the slot silences the answer and the progress but doesn't take the request back.
    // The rule says yes to everything, yet the server must see it once.
    HttpTransport::instance()
        .send({.url = server.url("/batch"), .onProgress = unwanted, .repeatIf = [](auto &) { return true; }}, unwanted)
        ->remove();
    EXPECT_TRUE(world->clock.settle());
    EXPECT_EQ(server.count("/batch"), 1);
}

TEST_F(HttpTransportTest, theWorldMayEndWithRequestsOnTheirWay) {
    server.on("/stalled", Answer("abc").stalledAt(1));
    server.on("/late", Answer("late").late(1000));
    for (const char *path : {"/stalled", "/late", "/none"})
        send({.url = server.url(path)});
    world->clock.advance(500);
    // Sent right before the end, so the world goes down with requests at different stages: half
    // answered, waiting and barely begun.
    send({.url = server.url("/late")});
    // Drops what came in time, so that anything found in the list later was delivered after its
    // world had ended.
    answers.clear();
    beginAnew();
    EXPECT_TRUE(world->clock.advance(100'000));
    EXPECT_TRUE(answers.empty());
}

TEST_F(HttpTransportTest, aMinuteRunsAlikeEachTime) {
    server.on("/turn", "turn");
    server.on("/slow", Answer("slow").late(700));
    server.on("/stalled", Answer("").stalledAt(Answer::FIRST));
    const auto minute = [&] {
        QStringList log;
        const auto note = [&](const QString &what) { log << QString::number(world->clock.now(), 'f', 1) + ' ' + what; };
        // Hides the fixture's ask, which would settle the clock and wait; this one just sends and
        // lets the minute go on.
        const auto ask = [&](const QString &path) {
            HttpTransport::instance().send(
                {.url = server.url(path), .idleTimeout = 30'000},
                [=](const HttpAnswer &answer) { note(path + ' ' + answer.text() + answer.failure); });
        };
        // Comes before the timer, which has to run on the new world's clock. The log and the
        // counter end with this lambda, so that clock must not move again once it has returned.
        beginAnew();
        Timer seconds(1000);
        seconds.ticked.add([&] { ask(seconds.count() % 2 ? "/turn" : "/slow"); });
        seconds.start();
        ask("/stalled");
        int frames = 0;
        world->frames.onFrame([&] {
            if (++frames % 100 == 0)
                note("frame " + QString::number(frames));
        });
        // 60,500 ms hold 60 ticks, 30 for each path. The first /slow goes out at 2000 and is
        // answered 700 later, at 2700. At 24 frames a second 1452 frames pass, which makes 14
        // notes.
        EXPECT_TRUE(world->clock.advance(60'500));
        return log;
    };
    const QStringList log = minute();
    EXPECT_EQ(log.filter("turn").size(), 30);
    EXPECT_EQ(log.filter("slow").first(), "2700.0 /slow slow");
    EXPECT_EQ(log.filter("stalled").join(", "), "30000.0 /stalled TimeoutError");
    EXPECT_EQ(log.filter("frame").size(), 14);
    // The second minute must match the first line by line, times and order included, although its
    // answers come over a real connection.
    EXPECT_EQ(minute(), log);
}
