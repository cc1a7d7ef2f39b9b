/*
 * Checks the games a player has with contacts: how raw states are read, how lists merge into the
 * cache, and how turns are written, nudged and deleted. A game belongs to a contact and an app,
 * and its id joins both, as in c2:Trivella. Answers of the server pass through the same reading of
 * states as direct payloads. The fixture signs in player 1, makes the app's server known and adds
 * contact c2 before a test begins.
 */
#include "lumosdk/services/Player.h"

#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/services/game/MultiplayerGameService.h"
#include "lumosdk/services/group/GroupService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"

namespace {

using Game = LumoMultiplayerGame;

struct MultiplayerGameServiceTest : PlayerTest {
    MultiplayerGameService *service = nullptr;
    LumoDuo *duo = nullptr;

    MultiplayerGameServiceTest() {
        signIn("1");
        service = &MultiplayerGameService::instance();
        meetServerOfApp();
        duo = contact("2");
    }
    static LumoDuo *contact(const QString &userId) {
        return DuoService::instance().processDuoData({{"contactId", "c" + userId}, {"userId", userId}});
    }
    // Feeds a raw state straight into the service, without a request. The same owner and app give
    // the same game again, so repeated calls change one record.
    Game &game(LumoConnection &owner, const QString &state, const QString &app = "Trivella") {
        return *service->takeGame({{"state", state}}, owner, app, "");
    }
    QString games() const {
        QStringList ids;
        for (const Game *one : service->getCachedGames())
            ids << one->id();
        return ids.join(' ');
    }
};

} // namespace

TEST_F(MultiplayerGameServiceTest, theStateSaysWhoseTurnItIs) {
    const std::pair<const char *, QString> cases[] = {
        {"", {}},
        {"turn_1", Game::MY_TURN},
        {"turn_1_firstTurn", Game::MY_TURN_NEW},
        {"turn_2", Game::OPPONENT_TURN},
        {"turn_2_canNudge", Game::OPPONENT_TURN_NUDGE},
        {"deletedBy_1", Game::DELETED},
    };
    int told = 0;
    service->gameStateChanged.add([&] { ++told; });
    for (const auto &[raw, state] : cases) {
        EXPECT_EQ(game(*duo, raw).state(), state) << raw;
        LumoSignalQueue::instance().releaseSignalDispatchQueue();
    }
    // Six rounds but five signals: the first state is empty and changes nothing, each later one
    // differs from the one before.
    EXPECT_EQ(told, 5);
    // All rounds worked on one game, and even the deleted state leaves it in the cache.
    EXPECT_EQ(games(), "c2:Trivella");
}

TEST_F(MultiplayerGameServiceTest, aGameComesWithItsContactAndLeavesWithIt) {
    DuoService::instance().processDuoData(
        json(R"({"contactId": "c2", "userId": "2", "games": [{"appId": "Cadenzo", "customData": {"level": 3},
                 "data": {"scores": {"1": 5, "2": "7"}}}, {"state": "turn_1"}]})"));
    ASSERT_EQ(duo->games().size(), 1u) << "one names no app";
    EXPECT_EQ(duo->user()->games(), duo->games());
    const Game &made = *duo->games()[0];
    // Scores are found by user id, player 1 having 5 and the opponent 7. A score written as text,
    // "7", counts like a number, and a score that is not given reads as 0.
    EXPECT_EQ(made.myScore(), 5u);
    EXPECT_EQ(made.opponentScore(), 7u);
    EXPECT_EQ(made.myGlobalScore(), 0u);
    EXPECT_EQ(made.getData("level"), 3);
    EXPECT_EQ(service->getCachedGamesOfUser(*duo->user()).size(), 1u);
    // Deleting the contact takes its games out of the cache as well.
    DuoService::instance().deleteDuo("c2");
    EXPECT_EQ(games(), "");
}

TEST_F(MultiplayerGameServiceTest, aListReplacesWhatIsKnownOfTheApp) {
    game(*duo, "turn_1");
    game(*duo, "turn_1", "Cadenzo");
    contact("3");
    server.on("/api/game/list", R"({"update": {"game": {"c3": {"state": "turn_3"}}},
                                    "games": [{"contactId": "c4", "userId": "4", "state": "turn_1"}]})");
    follow(service->getGames());
    EXPECT_EQ(end(), "done");
    // c2:Trivella is not in the answer and goes, while the game of the other app stays. c3 joins a
    // known contact; the entry for c4 brings its contact along.
    EXPECT_EQ(games(), "c2:Cadenzo c3:Trivella c4:Trivella");

    // This answer has only an update, which adds c5 and drops nothing. Contact c5 is unknown, so
    // it is fetched by id before the game can be attached.
    server.on("/api/game/list", R"({"update": {"game": {"c5": {"state": "turn_1"}}}})");
    server.on("/api/contact/get", R"({"contact": {"c5": {"userId": "5"}}})");
    follow(service->getGames());
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/contact/get").fields["contactIds"], R"(["c5"])");
    EXPECT_EQ(games(), "c2:Cadenzo c3:Trivella c4:Trivella c5:Trivella");

    server.on("/api/multiplayerGame/contact/c2/list", R"({"update": {"game": {"c2": {"appId": "Fortuzo"}}}})");
    follow(service->getGames(duo));
    follow(service->getGames(GroupService::instance().processGroupData({{"groupId", "g"}})));
    // A group is refused at once with an empty code, ahead of the answer for the contact.
    EXPECT_EQ(end(), ", done");
    // Cadenzo from before plus Fortuzo from this answer.
    EXPECT_EQ(duo->games().size(), 2u);
}

TEST_F(MultiplayerGameServiceTest, aTurnIsWrittenNudgedAndDeleted) {
    follow(service->createOrUpdateGame(*duo, Game::OPPONENT_TURN));
    follow(service->createOrUpdateGame(*duo, "anything"));
    EXPECT_EQ(end(), ", ") << "there is no game yet";
    // Echoes what was sent and appends _canNudge, so the state found afterwards is proven to come
    // from the answer and not from the argument. The data goes back as the text it arrived in and
    // is still readable by key.
    server.on("/api/game/update", [](const HttpServer::Request &request) {
        const QJsonObject game{{"state", request.fields["state"] + "_canNudge"}, {"data", request.fields["data"]}};
        return QJsonObject{{"update", QJsonObject{{"game", QJsonObject{{"c2", game}}}}}};
    });
    // Only a new first turn may create a game; the two calls above, with another state, end with
    // an empty code.
    follow(service->createOrUpdateGame(*duo, Game::MY_TURN_NEW, {{"level", 3}}));
    EXPECT_EQ(end(), "done");
    ASSERT_EQ(duo->games().size(), 1u);
    Game &made = *duo->games()[0];
    EXPECT_EQ(made.getData("level"), 3);
    follow(service->createOrUpdateGame(*duo, Game::OPPONENT_TURN));
    EXPECT_EQ(end(), "done");
    // turn_2 was sent and came back as turn_2_canNudge, which reads as a turn that can be nudged.
    EXPECT_EQ(made.state(), Game::OPPONENT_TURN_NUDGE);

    server.on("/api/client/notification/send", "{}");
    follow(service->nudgeGame(made, "Your turn!"));
    EXPECT_EQ(end(), "done");
    EXPECT_EQ(server.last("/api/client/notification/send").fields["recipientId"], "2");

    follow(service->deleteGame(made));
    EXPECT_EQ(end(), "done");
    // A deletion is an update with a state that names who deleted; once it is answered the game
    // leaves the contact.
    EXPECT_EQ(server.last("/api/game/update").fields["state"], "deletedBy_1");
    EXPECT_TRUE(duo->games().empty());
    // A game of another app is not deleted: the call reports no success and the game stays.
    follow(service->deleteGame(game(*duo, "turn_1", "Cadenzo")));
    EXPECT_EQ(end(), "");
    EXPECT_EQ(games(), "c2:Cadenzo");
}
