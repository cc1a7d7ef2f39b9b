/*
 * Checks the answers of the back end's Graph API to a user who granted one permission and declined
 * another. Requests go through graph(), which adds the token and the verb, and come back as parsed
 * JSON.
 */
#include "backend/Visitor.h"

namespace {

struct FacebookGraph : BackendTest {
    QJsonObject graph(const QString &path, QJsonObject fields = {}, const char *method = "POST") {
        fields["access_token"] = token;
        // The request itself is sent as a POST whatever the verb, so the verb travels as a field.
        fields["method"] = method;
        return ask(backend.server.url(backend::Facebook::PATH + path), fields);
    }
    static bool isProblem(const QJsonObject &answer) { return !answer["error"]["message"].toString().isEmpty(); }

    // The base class is built before this field, so the server is already there to log in to.
    QString token = ask(backend.server.url("/graph/account/log-in"),
                        {{"granted", "user_friends"}, {"declined", "email"}})["access_token"]
                        .toString();
};

} // namespace

TEST_F(FacebookGraph, showsOnlyWhatIsAllowed) {
    const QJsonObject me = graph("me", {}, "GET");
    EXPECT_EQ(me["name"], "Robin Vale");
    EXPECT_FALSE(me.contains("email"));
    EXPECT_EQ(graph("me", {{"fields", "first_name"}}, "GET").keys(), QStringList({"first_name", "id"}));
    EXPECT_EQ(graph("me/friends", {}, "GET")["data"].toArray().size(), 5);
    // No log-in gave out this token, so reading and posting must both be refused.
    token = "mine";
    EXPECT_TRUE(isProblem(graph("me", {}, "GET")));
    EXPECT_TRUE(isProblem(graph("me/feed", {{"message", "hello"}})));
}

TEST_F(FacebookGraph, refusesASecondLikeWithTheIdOfTheFirst) {
    const QJsonObject film{{"object", "http://x.org/film/1"}};
    const QString id = graph("me/og.likes", film)["id"].toString();
    const QJsonObject second = graph("me/og.likes", film);
    EXPECT_TRUE(second["error"]["message"].toString().endsWith(": " + id));
    // Deleting by the id of the first like makes room for a new one, as the next line shows.
    EXPECT_FALSE(isProblem(graph(id, {}, "DELETE")));
    EXPECT_FALSE(isProblem(graph("me/og.likes", film)));
}
