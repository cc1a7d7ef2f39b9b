/*
 * Checks how requests to Facebook end when it answers, refuses, stays silent or answers too late.
 * HeldNetwork queues the callback of each request and runs none until the test calls end(), which
 * takes the oldest one of the given queue. Sessions and graph requests have separate queues, so a
 * test has to answer each kind in the order of asking. How a request ended is added to outcomes by
 * note().
 */
#include "logic/managers/FacebookMobile.h"

#include "platform/data/Json.h"
#include "platform/device/DeviceFacts.h"

#include <deque>
#include <gtest/gtest.h>
#include <QJsonArray>

namespace {

// Keeps all that the network is asked, until the test answers.
struct HeldNetwork final : FacebookBridge {
    bool isSessionOpen() const override { return isOpen; }
    void closeSessionAndClearTokenInformation() override { isOpen = false; }
    // Leaves isOpen alone, so a test decides separately whether a session exists and what the
    // callback is told.
    void openSessionWithReadPermissions(const QStringList &, SessionAnswer answer, bool) override {
        sessions.push_back(std::move(answer));
    }
    void reauthorizeSessionWithPublishPermissions(const QStringList &, SessionAnswer answer) override {
        sessions.push_back(std::move(answer));
    }
    void requestWithGraphPath(const QString &path, const QJsonObject &parameters, const QString &method,
                              Answer answer) override {
        paths << method + ' ' + path;
        sent.push_back(parameters);
        answers.push_back(std::move(answer));
    }
    // Dialogs share the queue of the graph requests, marked by the method "dialog" in paths.
    void dialog(const QString &method, const QJsonObject &parameters, Answer answer) override {
        requestWithGraphPath(method, parameters, "dialog", std::move(answer));
    }
    // Takes the callback out of the queue before running it, since it may send another request and
    // so add to the same queue. One has to be waiting, as front() needs a deque that is not empty.
    template <class Waiting, class... Args> static void end(Waiting &waiting, Args... args) {
        const auto answer = std::move(waiting.front());
        waiting.pop_front();
        answer(args...);
    }

    bool isOpen = false;
    std::deque<SessionAnswer> sessions;
    std::deque<Answer> answers;
    std::vector<QJsonObject> sent;
    QStringList paths;
};

struct FacebookMobileTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    // Has to stand before FacebookMobile, so that the bridge is in the world when that is built.
    HeldNetwork &network = world.add<FacebookBridge, HeldNetwork>();
    FacebookMobile facebook;

    QStringList outcomes;
    template <class T> void note(const Future<T> &request) {
        request.onResult(
            [this](const Either<T> &result) { outcomes << (result.isRight() ? "done" : result.getLeft().type()); });
    }
    static QJsonObject permissions(const char *status) {
        return {{"data", QJsonArray{QJsonObject{{"permission", "publish_actions"}, {"status", status}}}}};
    }
};

const QStringList PUBLISH("publish_actions");

} // namespace

TEST_F(FacebookMobileTest, eachRequestHearsOfItsOwnEndOnce) {
    note(facebook.loginWithFacebook());
    note(facebook.pairWithFacebook());
    note(facebook.loginWithFacebook());
    note(facebook.loginWithFacebook());
    // The arguments tell whether the session opened, whether the player cancelled, and the error.
    // A given error is passed on as it is, and a failure with neither cancelling nor error becomes
    // FACEBOOK_ERROR.
    network.end(network.sessions, false, true, QString());
    network.end(network.sessions, true, false, QString());
    network.end(network.sessions, false, false, QString("APPLICATION_TURNED_OFF"));
    network.end(network.sessions, false, false, QString());
    EXPECT_EQ(outcomes, QStringList({"CANCELLED_BY_USER", "done", "APPLICATION_TURNED_OFF", "FACEBOOK_ERROR"}));
}

TEST_F(FacebookMobileTest, aNetworkThatStaysSilentFails) {
    note(facebook.loginWithFacebook());
    note(facebook.getFriends());
    note(facebook.post({}));
    // Ten minutes without an answer end all three requests. The answer that comes afterwards must
    // not end the login a second time.
    world.clock.advance(10 * 60'000);
    EXPECT_EQ(outcomes, QStringList({"FACEBOOK_ERROR", "FACEBOOK_ERROR", "FACEBOOK_ERROR"}));
    network.end(network.sessions, true, false, QString());
    EXPECT_EQ(outcomes.size(), 3) << "too late";
}

TEST_F(FacebookMobileTest, aSessionThatOpensTooLateIsOpenForNobody) {
    const auto open = [this](bool isWanted = true) {
        // With |= this can open a session but not close it, so a closed one after an unwanted
        // answer was closed by the game itself.
        network.isOpen |= isWanted;
        network.end(network.sessions, isWanted, !isWanted, QString());
    };
    note(facebook.loginWithFacebook());
    facebook.logout();
    EXPECT_EQ(outcomes.size(), 1) << "ended with the player";
    // The session opens for a login that logout() has already ended, so the game has to close it
    // again.
    open();
    EXPECT_FALSE(facebook.isLogIn());
    facebook.loginWithFacebook();
    world.clock.advance(10 * 60'000);
    open();
    EXPECT_FALSE(facebook.isLogIn()) << "the player was told that it failed";

    for (const bool isWanted : {true, false}) {
        facebook.loginWithFacebook();
        facebook.logout();
        facebook.loginWithFacebook(); // the next player, too
        // Answers the first login, which logout() had ended. The session stays open this time,
        // because the second login is still waiting. The answer to that one decides, and a refusal
        // closes the session.
        open();
        EXPECT_TRUE(facebook.isLogIn());
        open(isWanted);
        EXPECT_EQ(facebook.isLogIn(), isWanted);
        facebook.logout();
    }
}

TEST_F(FacebookMobileTest, answersAreTakenForWhatTheyMean) {
    // An error counts before a cancel. Its text, or the message inside its object, becomes the
    // outcome, while an error of another type gives FACEBOOK_ERROR just as an empty answer does. A
    // cancel set to false is no cancelling.
    const struct {
        QJsonObject answer;
        const char *outcome;
    } cases[]{{{{"id", "7"}}, "done"},
              {{}, "FACEBOOK_ERROR"},
              {{{"cancel", true}}, "CANCELLED_BY_USER"},
              {{{"cancel", false}, {"params", "request=12"}}, "done"},
              {{{"cancel", true}, {"error", "NO_FRIENDS"}}, "NO_FRIENDS"},
              {{{"error", QJsonObject{{"message", "Original Action ID: 42"}}}}, "Original Action ID: 42"},
              {{{"error", 5}}, "FACEBOOK_ERROR"}};
    for (const auto &[answer, outcome] : cases) {
        note(facebook.likeOnFacebookAction({}));
        network.end(network.answers, answer);
        EXPECT_EQ(outcomes.last(), outcome);
    }
}

TEST_F(FacebookMobileTest, aPermissionCountsOnceTheNetworkSaysSo) {
    // Asking takes two answers, first the session and then a graph request for the permissions.
    // The second decides, so an opened session with a declined permission still counts as
    // cancelled.
    const auto ask = [this](const QJsonObject &known) {
        note(facebook.askPublishPermissions(PUBLISH));
        network.end(network.sessions, true, false, QString());
        network.end(network.answers, QJsonObject{{"id", "1"}, {"permissions", known}});
        return outcomes.last();
    };
    EXPECT_TRUE(facebook.hasPermissions({}));
    EXPECT_EQ(ask(permissions("declined")), "CANCELLED_BY_USER");
    EXPECT_FALSE(facebook.hasPermissions(PUBLISH));
    EXPECT_EQ(ask(permissions("granted")), "done");
    // An empty list leaves the known permissions as they are, but an answer without "data", as
    // below, wipes them out.
    facebook.storePermissions({{"data", QJsonArray()}});
    EXPECT_TRUE(facebook.hasPermissions(PUBLISH)) << "nothing was said of it";
    facebook.storePermissions({});
    EXPECT_FALSE(facebook.hasPermissions(PUBLISH));
    EXPECT_EQ(ask(permissions("granted")), "done");
    facebook.logout();
    EXPECT_FALSE(facebook.hasPermissions(PUBLISH));
}

TEST_F(FacebookMobileTest, androidPublishesOnlyWhatIsAllowed) {
    const auto publish = [this] {
        network.paths.clear();
        facebook.postOGAction("guess", {});
        note(facebook.likeOnFacebookAction({}));
        facebook.unlikeOnFacebookAction("9");
        return network.paths.join(", ");
    };
    const QString all = "POST me/trivella-game:guess, POST me/og.likes, DELETE 9";
    EXPECT_EQ(publish(), all);
    DeviceFacts::instance().manufacturer = "Android";
    EXPECT_EQ(publish(), "");
    // Of the three calls only the like is noted. The like from the first round is still
    // unanswered, hence a single outcome.
    EXPECT_EQ(outcomes, QStringList("FACEBOOK_ERROR"));
    facebook.storePermissions(permissions("granted"));
    EXPECT_EQ(publish(), all);
}

TEST_F(FacebookMobileTest, oldInvitationsAreTakenBackTwentyAtOnce) {
    // The entry without an id takes up no place in the batch, which therefore runs from "1" to
    // "20" and leaves out the last five.
    QJsonArray waiting{QJsonObject{{"message", "without an id"}}};
    for (int i = 1; i <= 25; ++i)
        waiting << QJsonObject{{"id", QString::number(i)}};
    facebook.deleteInvites();
    network.end(network.answers, QJsonObject{{"data", waiting}});
    const QJsonArray batch = parseJson(network.sent.back()["batch"].toString())->toArray();
    EXPECT_EQ(batch.size(), 20);
    EXPECT_EQ(batch.last()["relative_url"], "20");
    // This request queues behind the batch, so the batch is answered first. The empty list then
    // leads to no second batch, which leaves one POST.
    facebook.deleteInvites();
    network.end(network.answers, QJsonObject()); // of the batch
    network.end(network.answers, QJsonObject{{"data", QJsonArray()}});
    EXPECT_EQ(network.paths.count("POST me"), 1);
}

TEST_F(FacebookMobileTest, aLikedPageIsKnownOnceItWasAskedFor) {
    EXPECT_FALSE(facebook.isLikingPageOnFacebook("5"));
    facebook.fetchLikePageOnFacebook("5");
    // The id comes back as a number and still has to match the text "5".
    network.end(network.answers, QJsonObject{{"data", QJsonArray{QJsonObject{{"id", 5}}}}});
    EXPECT_TRUE(facebook.isLikingPageOnFacebook("5"));
}
