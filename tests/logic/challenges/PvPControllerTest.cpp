/*
 * Checks how challenges are started, looked up, deleted and matched, by calling the challenge
 * controller and reading which screens and popups it opens. A typical test queues the server's
 * next answer, makes the call and then reads shown(), which lets a second pass and empties the
 * record, so a check sees just what came since the last one. Challenges put in with addChallenge
 * exist on the device only, while server.next can slip others into the answer to a refresh.
 */
#include "logic/challenges/SignedIn.h"
#include "logic/records/Friend.h"
#include "logic/records/OpponentDetails.h"
#include "platform/bridges/MultiPeerBridge.h"

#include <QJsonArray>

using PvPControllerTest = SignedIn;

TEST_F(PvPControllerTest, aFullListOffersVipOnTrialOnce) {
    // The current size serves as the next opponent's id, so the added ids differ. At 20 the list
    // counts as full; at 19, after pop_back, a new challenge may start.
    while (game().session.pvpStatusArray->size() < 20)
        addChallenge(QString::number(game().session.pvpStatusArray->size()));
    EXPECT_FALSE(challenges().checkCanStartNewChallenge());
    EXPECT_FALSE(challenges().checkCanStartNewChallenge());
    EXPECT_EQ(shown(), QStringList({"showTooManyChallengesPopUp", "showTooManyChallengesPopUp"}));
    // The trial is asked for once although two challenges were refused, and the second refusal
    // came before the clock could bring an answer to the first.
    EXPECT_EQ(server.server.count("/game/user/email-vip/activate/"), 1);
    game().session.pvpStatusArray->pop_back();
    EXPECT_TRUE(challenges().checkCanStartNewChallenge());
}

TEST_F(PvPControllerTest, findsOpponentsByWhatThePlayerTypes) {
    const QString path = "/platform/api/user/search";
    const struct {
        QString typed, refusal, shown;
    } cases[]{
        {"maya", "", "showSelectGenreScreen"},
        {"no@body", "", "Player not found: Nobody here is called\nno@body."},
        {"lumo_" + user().id, "", "Player not found: You cannot challenge yourself"},
        {"maya", "INVALID_INPUT", "Check the username: Check the username"},
        {"who@x.org", "INVALID_INPUT", "Check your email address: Check your email address"},
        {"Ann@x.org", "INVALID_INPUT", "Player not found: You cannot challenge yourself"}, // not verified yet
    };
    for (const auto &[typed, refusal, expected] : cases) {
        if (!refusal.isEmpty())
            server.next(path, QJsonObject{{"error", refusal}});
        challenges().validateOpponentEmailOrUsername(typed);
        EXPECT_EQ(shown(), QStringList(expected)) << qPrintable(typed + refusal);
    }
    // Still the id found by the first case: the five searches that failed after it have not
    // overwritten the chosen opponent.
    EXPECT_EQ(game().quizController->dataOpponent["opponentId"], "101");
}

TEST_F(PvPControllerTest, eachSearchKeepsItsOwnText) {
    // The contact in this answer comes without any details, so the email address in a popup can
    // only stem from the search that asked. Both searches are under way together, which would mix
    // up a text kept in one shared place.
    const auto stranger = [](const QJsonObject &) {
        return HttpServer::Answer(QJsonObject{{"contact", QJsonObject{{"c1", QJsonObject()}}}});
    };
    for (const char *email : {"first@x.org", "second@x.org"}) {
        server.next("/platform/api/user/search", stranger);
        challenges().validateOpponentEmailOrUsername(email);
    }
    QStringList popups = shown();
    popups.sort(); // the answers come in any order
    ASSERT_EQ(popups.size(), 2);
    EXPECT_TRUE(popups[0].contains("first@x.org"));
    EXPECT_TRUE(popups[1].contains("second@x.org"));
    screens->question.onNo();
    EXPECT_EQ(shown(), QStringList("showCreateGameScreen"));
}

TEST_F(PvPControllerTest, aDeletedChallengeStaysAwayUntilTheServerSurelyKnows) {
    const QJsonObject challenge{{"pvpId", "p"}, {"aId", user().id}, {"bId", "101"}, {"aGlobalScore", 1}};
    // Adds the challenge to the server's own user data, refreshes, and tells whether it got into
    // the list. The inner lambda captures by value because it runs later, when the request
    // arrives.
    const auto refreshWithIt = [&] {
        server.next("/game/user/data/", [=](QJsonObject data) {
            data["pvp"] = QJsonArray{challenge};
            return HttpServer::Answer(data);
        });
        refresh();
        return challenges().getPvpStatus("101") != nullptr;
    };
    ASSERT_TRUE(refreshWithIt());
    challenges().deletePvpStatus("101", true);
    EXPECT_FALSE(challenges().getPvpStatus("101"));
    world.clock.advance(1000);
    EXPECT_EQ(server.server.last("/game/quiz/delete/").fields["reportUser"], "true");
    EXPECT_FALSE(refreshWithIt());
    // One second after the deletion the same data was still ignored. Another 300 seconds later it
    // is believed again, so the challenge returns.
    world.clock.advance(300'000);
    EXPECT_TRUE(refreshWithIt());
}

TEST_F(PvPControllerTest, aChallengeThatNamesNobodyIsNoStrangers) {
    addChallenge({});
    EXPECT_FALSE(challenges().getPvpStatus({}));
    game().quizController->startQuickGame();
    EXPECT_EQ(shown(), QStringList("showSelectGenreScreen"));
}

TEST_F(PvPControllerTest, aFriendIsKnownByAnyId) {
    addChallenge("7")->opponentFacebookId = "fb7";
    addChallenge("8-invited")->opponentFbName = "Bo Lee";
    Friend person;
    person.firstName = "Bo";
    person.lastName = "Lee";
    // The name alone fits the second challenge, but it counts only once the id says "invitation".
    // With "fb7" the id decides, although the name still fits the other challenge.
    EXPECT_FALSE(challenges().getPvPStatusFromFriend(person));
    person.facebookId = "invitation";
    EXPECT_EQ(challenges().getPvPStatusFromFriend(person)->opponentId, "8-invited");
    person.facebookId = "fb7";
    EXPECT_EQ(challenges().getPvPStatusFromFriend(person)->opponentId, "7");
}

TEST_F(PvPControllerTest, showsEachPlayerNearbyOnce) {
    Signal<const QString &> &found = MultiPeerBridge::instance().foundPeer;
    found.dispatch("103"); // nobody is looked for yet
    challenges().showCreateGameScreen();
    const int asked = int(server.server.requests.size());
    // Ann's own id, an empty name, and names with characters such as / ? # that would alter a
    // request's address: none of them may cause a request.
    for (const QString &name : {user().id, QString(), QString("../account/logout?x="), QString("a#b")})
        found.dispatch(name);
    world.clock.advance(1000);
    EXPECT_EQ(int(server.server.requests.size()), asked);
    for (int i = 0; i < 3; ++i) {
        found.dispatch("102");
        world.clock.advance(1000);
    }
    // Player 102 was found three times. The count covers the whole test, so it would also show if
    // 103 had been followed up before the search began.
    EXPECT_EQ(events->logged.count("iOS Connect Found User"), 1);
}

TEST_F(PvPControllerTest, aStrangersProfileCostsAPowerUp) {
    user().setPowerups(1);
    challenges().challengefromProfile("101", {});
    EXPECT_EQ(shown(), QStringList("showSelectGenreScreen"));
    EXPECT_EQ(user().powerups(), 0);
    challenges().challengefromProfile("101", {});
    ASSERT_EQ(shown().size(), 1);
    screens->question.onYes();
    EXPECT_EQ(shown(), QStringList("showShopScreen"));

    const auto person = std::make_shared<Friend>();
    person->facebookId = "fb";
    game().session.friendsArray->push_back(person);
    // Ann has no power-up left, yet the genre screen opens at once: the third argument matches a
    // friend in the list, and challenging friends is free.
    challenges().challengefromProfile("101", {}, "fb");
    EXPECT_EQ(shown(), QStringList("showSelectGenreScreen"));
}

namespace {

QJsonObject matches(const QStringList &ids, qint64 reset) {
    QJsonArray details;
    for (const QString &id : ids)
        details << QJsonObject{{"id", id}};
    return {{"details", details}, {"reset", reset}};
}

QStringList idsOf(const OpponentList &list) {
    QStringList ids;
    for (const auto &each : *list)
        ids << each->id;
    return ids;
}

} // namespace

TEST_F(PvPControllerTest, bestMatchesAreRenewedAtTheirTime) {
    const QString path = "/game/best-matches/matches/";
    const auto now = [this] { return world.clock.wallTime() / 1000; };
    challenges().fetchBestMatchesDetails();
    world.clock.advance(1000);
    EXPECT_EQ(server.server.count(path), 0) << "the server has not switched them on";

    GameConstants::instance().randomVersion = 1;
    addChallenge("7");
    // Opponent 7 already has a challenge, so of 7 and 8 only 8 is available. The renewal is due
    // after 60 seconds: at 50 the old list stands, at 70 the new one is there. Its own reset time
    // has passed when it arrives, yet the count stays at 2 instead of one request following
    // another.
    server.next(path, matches({"7", "8"}, now() + 60));
    challenges().fetchBestMatchesDetails();
    world.clock.advance(50'000);
    EXPECT_EQ(idsOf(challenges().getAvailableBestMatches()), QStringList("8"));
    server.next(path, matches({"9"}, now())); // by the server's clock, the next time is now
    world.clock.advance(20'000);
    EXPECT_EQ(idsOf(challenges().getAvailableBestMatches()), QStringList("9"));
    EXPECT_EQ(server.server.count(path), 2);

    // Both refreshes name the same missed renewal. The first causes the third request; the second
    // must recognise the date and cause none.
    const qint64 missed = now() - 5;
    for (int i = 0; i < 2; ++i) { // the player's data may tell of a renewal that this device has missed
        server.next("/game/user/data/", [missed](QJsonObject answer) {
            answer["bestMatchesDate"] = missed;
            return HttpServer::Answer(answer);
        });
        server.next(path, matches({"9"}, missed));
        refresh();
    }
    EXPECT_EQ(server.server.count(path), 3) << "once for each renewal";
}

TEST_F(PvPControllerTest, eachReshuffledMatchGivesItsOwnPlace) {
    const auto add = [this](const char *id) {
        return game().matchProxy.bestMatchesDetails->emplace_back(
            std::make_shared<OpponentDetails>(QJsonObject{{"id", id}}));
    };
    const auto first = add("1"), second = add("2");
    user().setPowerups(2);
    server.state.player(user().id)->powerups = 0; // once both have been answered
    for (const auto &[match, other] : {std::pair(first, "3"), std::pair(second, "4")}) {
        server.next("/game/best-matches/shuffle/",
                    QJsonObject{{"newbestmatch", QJsonObject{{"id", other}}}, {"powerups", 9}});
        EXPECT_TRUE(challenges().shuffleBestMatch(match));
    }
    // The clock has not moved, so the first match is still waiting for its replacement and cannot
    // be reshuffled again.
    EXPECT_FALSE(challenges().shuffleBestMatch(first));
    world.clock.advance(1000);
    EXPECT_EQ(idsOf(game().matchProxy.bestMatchesDetails), QStringList({"3", "4"}));
    EXPECT_EQ(user().powerups(), 0);
}

TEST_F(PvPControllerTest, aFirstChallengeBeginsWhateverTheServerTellsOfTheOpponent) {
    const QString path = "/game/best-matches/details/";
    server.next(path, QJsonObject{{"error", "Unknown"}});
    challenges().showNewChallengeScreen("101");
    EXPECT_EQ(shown(), QStringList("showSelectGenreScreen"));
    server.next(path, matches({"101"}, 0));
    challenges().showNewChallengeScreen("101");
    EXPECT_EQ(shown(), QStringList("showSelectGenreScreen"));
    // Nothing is queued and the count stays at 2: the details from the second answer were kept,
    // whereas the error before them was not.
    challenges().showNewChallengeScreen("101");
    EXPECT_EQ(shown(), QStringList("showSelectGenreScreen"));
    EXPECT_EQ(server.server.count(path), 2);
}
