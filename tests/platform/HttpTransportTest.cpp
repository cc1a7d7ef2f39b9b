#include "platform/net/HttpTransport.h"
#include "platform/World.h"
#include "support/HttpServer.h"

#include <gtest/gtest.h>

namespace {

struct HttpTransportTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    HttpServer server;
    std::vector<HttpAnswer> answers;

    SlotPtr send(HttpRequest request) {
        return HttpTransport::instance().send(std::move(request),
                                              [this](const HttpAnswer &answer) { answers.push_back(answer); });
    }
    // The answer to one request.
    HttpAnswer ask(HttpRequest request) {
        answers.clear();
        send(std::move(request));
        EXPECT_TRUE(answers.empty());
        EXPECT_TRUE(world.clock.settle());
        EXPECT_EQ(answers.size(), 1u);
        return answers.empty() ? HttpAnswer() : answers.front();
    }
};

} // namespace

TEST_F(HttpTransportTest, fieldsArriveAsTheyWereSent) {
    server.on("/echo",
              [](const HttpServer::Request &request) { return request.method + ' ' + request.fields["name"]; });
    const QJsonObject fields{
        {"name", "a+b@x.org & Łódź 100%"}, {"n", 5}, {"none", QJsonValue::Null}, {"list", QJsonArray{1, "a"}}};
    HttpAnswer answer = ask({.url = server.url("/echo?first=1"), .fields = fields});
    EXPECT_EQ(answer.text(), "GET a+b@x.org & Łódź 100%");
    EXPECT_EQ(server.last("/echo").fields["first"], "1");
    answer = ask({.url = server.url("/echo"), .method = HttpRequest::Post, .fields = fields});
    EXPECT_EQ(answer.text(), "POST a+b@x.org & Łódź 100%");
    EXPECT_EQ(server.last("/echo").fields["list"], "[1,\"a\"]");
    EXPECT_FALSE(server.last("/echo").fields.contains("none"));
}

TEST_F(HttpTransportTest, aCutAnswerIsAFailureThatKeepsWhatCame) {
    for (int place = -60; place < 3; ++place) {
        server.on("/cut", HttpServer::Answer("abc").cutAt(place));
        const HttpAnswer answer = ask({.url = server.url("/cut")});
        EXPECT_FALSE(answer.succeeded());
        EXPECT_EQ(answer.text(), QString("abc").left(std::max(place, 0)));
    }
}

TEST_F(HttpTransportTest, aSilentConnectionCountsAsBroken) {
    server.on("/stalled", HttpServer::Answer("abc").stalledAt(1));
    send({.url = server.url("/stalled"), .idleTimeout = 30'000});
    ASSERT_TRUE(world.clock.advance(29'999));
    EXPECT_TRUE(answers.empty());
    ASSERT_TRUE(world.clock.advance(1));
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].failure, "TimeoutError");
    EXPECT_EQ(answers[0].text(), "a");
}
