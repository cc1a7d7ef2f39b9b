/*
 * Drives the back end through the clients that the game itself uses, and compares their answers
 * with what the server holds. The fixture signs Ann up; she sends a request, the clock is moved by
 * hand until the answer has arrived, and the test then looks at the answer, at backend.state or at
 * the server's count of requests. A test that wants a different answer has to say so through
 * backend.next before it sends the request.
 */
#include "backend/Visitor.h"

using Backend = BackendTest;

TEST_F(Backend, aPurchaseWhoseAnswerWasLostIsMadeOnce) {
    const auto buy = [&](const QString &playlist) {
        return ann->game(&ServerCallManager::purchaseGenre, QJsonObject{{"userId", ann->id}, {"playlistId", playlist}});
    };
    const int price = backend.catalogue.playlist("7")->price;
    // This pays for one purchase and leaves 5, so being charged twice could not end at 5.
    backend.state.player(ann->id)->cash = price + 5;
    // The function is handed the answer the server has already made, so the purchase is done by
    // the time its answer is cut. The client then asks again, hence the two requests counted
    // below.
    backend.next("/game/user/playlist/add",
                 [](const QJsonObject &answer) { return HttpServer::Answer(answer).cutAt(HttpServer::Answer::FIRST); });
    EXPECT_EQ(buy("7")["cash"], 5);
    EXPECT_EQ(backend.server.count("/game/user/playlist/add"), 2);
    EXPECT_EQ(buy("7")["error"], "GenreAlreadyOwned");
    EXPECT_EQ(buy("99")["error"], "MissingGenre");
    EXPECT_EQ(buy("8")["error"], "NotEnoughCash");
}

// Page -1 is answered like page 0. The largest int is the hardest case at the other end, as
// multiplying it by a page size above one overflows an int.
TEST_F(Backend, aPageThatCannotBeIsTheFirstOrTheLast) {
    const auto films = [&](int page) {
        return ann->game(&ServerCallManager::getNextSongsInfo, ann->id, QString("7"), page);
    };
    EXPECT_EQ(films(-1), films(0));
    EXPECT_EQ(films(std::numeric_limits<int>::max())["hasReachedEnd"], true);
}

TEST_F(Backend, testsDecideWhatTheNextAnswerIs) {
    // Replacements are used up in the order they were set: the first request gets the error, the
    // second the real record without pvp, and the third an untouched answer.
    backend.next("/game/user/data/", QJsonObject{{"error", "UnknownUser"}});
    backend.next("/game/user/data/", [](QJsonObject answer) {
        answer.remove("pvp");
        return answer;
    });
    EXPECT_EQ(ann->data()["error"], "UnknownUser");
    EXPECT_TRUE(ann->data()["pvp"].isUndefined());
    EXPECT_TRUE(ann->data()["pvp"].isArray());
}

TEST_F(Backend, aSlowNetworkBringsAnswersLateAndLosesSome) {
    constexpr int REQUESTS = 800;
    backend.network.emplace();
    const int before = backend.server.count("/version/");
    std::vector<double> times;
    int lostOnce = 0, lostForGood = 0, attempts = 0;
    for (int i = 0; i < REQUESTS; ++i) {
        const double start = world.clock.now();
        HttpTransport::instance().send(
            {.url = backend.server.url("/version/"), .fields = {{"v", i}}, .repeatIf = [](auto &) { return false; }},
            [&](const HttpAnswer &answer) {
                attempts += answer.attempts;
                lostForGood += !answer.succeeded();
                lostOnce += answer.succeeded() && answer.attempts == 2;
                // A repeated request has also spent time on the attempt that was lost, which would
                // distort the times of single answers.
                if (answer.attempts == 1)
                    times.push_back(world.clock.now() - start);
            });
        // The answer has to arrive within this turn of the loop, because its handler refers to
        // start, which ends with the turn.
        ASSERT_TRUE(world.clock.advance(200'000));
    }
    std::ranges::sort(times);
    EXPECT_GE(times.front(), 800);
    // With some 780 requests answered at the first attempt this is element 702, so nine in ten
    // took no longer than 3000.
    EXPECT_LE(times[times.size() * 9 / 10], 3000);
    EXPECT_EQ(times.back(), 8000);
    // Each is one in eighty.
    EXPECT_NEAR(lostOnce, 10, 6);
    EXPECT_NEAR(lostForGood, 10, 6);
    // Lost attempts are counted by the server too: a request that needed two adds two on both
    // sides.
    EXPECT_EQ(backend.server.count("/version/") - before, attempts);
}

TEST_F(Backend, chatCostsAfterTheFreeMessage) {
    const QString maya = "101";
    const QJsonObject users = ann->platform("/user/search", {{"usernames", QJsonArray{"maya"}}});
    // The search gives contacts keyed by their ids, and the path of the chat needs such an id, not
    // the user id 101.
    const QString chat = "/contact/id/" + users["contact"].toObject().keys().value(0) + "/message/";
    const auto mayWrite = [&] {
        return ann->game(&ServerCallManager::sendMessage,
                         QJsonObject{{"userId", ann->id}, {"opponentId", maya}, {"message", "Hi"}});
    };
    const int powerUps = backend.state.player(ann->id)->powerups;
    EXPECT_FALSE(mayWrite().contains("error"));
    EXPECT_EQ(backend.state.player(ann->id)->powerups, powerUps);
    EXPECT_FALSE(mayWrite().contains("error"));
    EXPECT_EQ(backend.state.player(ann->id)->powerups, powerUps - 1);

    for (const char *stamp : {"1", "2", "2"}) // the last one is sent again
        ann->platform(chat + "send", {{"type", "text"}, {"data", "Hi"}, {"sentStamp", stamp}});
    const auto messages = [&] { return ann->platform(chat + "get", {{"markAsRead", true}})["messages"].toArray(); };
    // Three were sent, but the two that share the stamp 2 are kept as one message.
    EXPECT_EQ(messages().size(), 2);
    backend.rivalsPlayAtOnce();
    EXPECT_EQ(messages().last()["fromUserId"], maya);
}

TEST_F(Backend, anEveningsGameSurvivesARestart) {
    const QJsonObject random{{"userId", ann->id}, {"random", 1}, {"playlistId", "1"}};
    ASSERT_TRUE(ann->game(&ServerCallManager::getQuiz, random).contains("quiz"));
    backend::Backend restarted(folder.path());
    EXPECT_EQ(saved::write(restarted.state), saved::write(backend.state));
    restarted.introduce();
    Visitor again(restarted);
    // Taking over id and token instead of signing up makes this visitor the same player to the
    // second back end, which was built from the same folder.
    again.id = ann->id;
    again.token = ann->token;
    EXPECT_EQ(again.data()["pvp"][0]["pvpId"], ann->data()["pvp"][0]["pvpId"]);
}
