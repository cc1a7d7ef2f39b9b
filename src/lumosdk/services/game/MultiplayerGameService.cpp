/*
 * Asks the platform for games, writes turns and deletions, and brings the answers into the store.
 * A game in an answer passes through `takeGame`, which completes its `appId` and adds it to its
 * connection, and from there through `processGameData`, which keeps a single record for each pair
 * of connection and app. A changed raw state only queues a signal; the methods that handle an
 * answer release the queue at their end, so that listeners find the whole answer applied. Writing
 * concerns the running app alone, while reading also works for other apps.
 */
#include "lumosdk/services/game/MultiplayerGameService.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/server/LumoServerRequest.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

#include <QStringBuilder>

namespace {

using Games = MultiplayerGameService::Games;
using Outcome = Future<LumoMultiplayerGame *>;

// The platform's own record among the apps has no games.
bool hasGames(const LumoApp *app) {
    return app && app->id() != LumoApp::PARLEZO;
}

Future<QJsonObject> askForGames(const LumoConnection *connection, const LumoApp *app) {
    // `connection` can't be null here: `getGames` puts in the running app when it is given
    // neither, and refuses when there is none.
    if (!app)
        return LumoSDKRequest::call({"multiplayerGame", "contact", connection->id(), "list"});
    QJsonObject payload;
    if (connection)
        payload["connectionId"] = connection->id();
    // Another app has one path for both cases, and the connection in the payload narrows it down.
    // The running app has a path for the game with one contact and another for all of its games.
    const char *path = app != Lumo::app() ? "/games/list" : connection ? "/game/get" : "/game/list";
    return LumoServerRequest::call(path, payload, app).map([](const QJsonValue &answer) { return answer.toObject(); });
}

Future<QJsonObject> writeGame(const LumoConnection &connection, const QString &rawState, QJsonObject payload = {}) {
    // Both keys are set last, so they win over keys of the same name in the given payload.
    payload["state"] = rawState;
    payload["connectionId"] = connection.id();
    return LumoServerRequest::call("/game/update", payload).map([](const QJsonValue &answer) {
        return answer.toObject();
    });
}

LumoMultiplayerGame *gameHere(const LumoConnection &connection) {
    // Compares the apps as pointers, which works because a game holds the app's record itself.
    // Null means that the running app has no game with this contact yet.
    const auto found = std::ranges::find(connection.games(), Lumo::app(), &LumoMultiplayerGame::app);
    return found == connection.games().end() ? nullptr : *found;
}

// How the platform writes a state; null for one that can't be written.
QString rawStateFor(const LumoConnection &connection, const QString &state) {
    // Both states are written alike, as "turn_42" for user 42, so whether it is the first turn
    // isn't part of what is sent. The signed-in user and the connection's user must exist, which
    // `createOrUpdateGame` checks before it calls this.
    if (state == LumoMultiplayerGame::MY_TURN_NEW || state == LumoMultiplayerGame::MY_TURN)
        return "turn_" + Lumo::me()->id();
    if (state != LumoMultiplayerGame::OPPONENT_TURN && state != LumoMultiplayerGame::OPPONENT_TURN_NUDGE)
        LUMO_LOG.error("MultiplayerGameService", "invalid state");
    else if (!gameHere(connection))
        LUMO_LOG.error("MultiplayerGameService", "game must be created before sending to opponent!");
    else
        return "turn_" + connection.user()->id();
    return {};
}

} // namespace

MultiplayerGameService &MultiplayerGameService::instance() {
    return World::current().get<MultiplayerGameService>();
}

Games MultiplayerGameService::getCachedGames() const {
    return Store::instance().getModelsOfType<LumoMultiplayerGame>();
}

Games MultiplayerGameService::getCachedGamesOfUser(const LumoUser &user) const {
    return Store::instance().getModelsOfType<LumoMultiplayerGame>(&LumoMultiplayerGame::opponent, &user);
}

Games MultiplayerGameService::getCachedGamesOfApp(const LumoApp &app) const {
    return Store::instance().getModelsOfType<LumoMultiplayerGame>(&LumoMultiplayerGame::app, &app);
}

Future<Games> MultiplayerGameService::getGames(LumoConnection *connection, const LumoApp *app) {
    if (!connection && !app)
        app = Lumo::app();
    // With a connection, it needs a user, and an app is optional but must be one with games.
    // Without a connection the app is needed, so this also refuses when no app is running.
    if (connection ? !connection->user() || (app && !hasGames(app)) : !hasGames(app))
        return Future<Games>::failed();
    // This is a chain and not a map, because `takeList` may need a second request before it has
    // all the games.
    return askForGames(connection, app).chain([=, this](const QJsonObject &answer) {
        return takeList(answer, connection, app);
    });
}

Future<Games> MultiplayerGameService::takeList(const QJsonObject &answer, LumoConnection *connection,
                                               const LumoApp *app) {
    const QString appId = app ? app->id() : QString();
    // Apps are taken in before the games: `processGameData` hands on nothing but the `appId`, so
    // the other data of an app has to come from here.
    processMultipleModelsWithData(answer["app"], "appId", [](const QJsonObject &payload) {
        return AppService::instance().processAppData(payload);
    });
    Games games;
    const auto take = [&](const QJsonValue &payload, LumoConnection *owner, const char *place) {
        // A game without an owner, or one that gives no record, is left out of the result and
        // doesn't fail the whole list.
        if (LumoMultiplayerGame *game = owner ? takeGame(payload.toObject(), *owner, appId, place) : nullptr)
            games.push_back(game);
    };
    const auto ownerOf = [&](const QString &id) -> LumoConnection * {
        // The connection that was asked about is used as it is; others are looked up in the store,
        // where they may be missing.
        return connection && connection->id() == id ? connection : Store::instance().getModel<LumoDuo>(id);
    };

    // The games are keyed by the id of their connection, as in {"update": {"game": {"c5":
    // {...}}}}. Those of known connections are taken at once, and the other keys are gathered for
    // a single request.
    const QJsonObject byOwner = answer["update"]["game"].toObject();
    QStringList unknown;
    for (auto game = byOwner.begin(); game != byOwner.end(); ++game)
        if (LumoConnection *owner = ownerOf(game.key()))
            take(*game, owner, "MultiplayerGameService.getGames");
        else
            unknown << game.key();
    // The rest waits until these contacts are loaded. The callback works on copies of the games so
    // far and of the payloads, since the locals are gone by then. The signals are held back too,
    // so that both portions are announced together.
    if (!unknown.isEmpty())
        return DuoService::instance().getDuosFromIds(true, unknown).map([=, this](const DuoService::Duos &duos) {
            Games all = games;
            for (LumoDuo *duo : duos)
                if (auto *game = takeGame(byOwner[duo->id()].toObject(), *duo, appId,
                                          "MultiplayerGameService.getGames (missing games)"))
                    all.push_back(game);
            LumoSignalQueue::instance().releaseSignalDispatchQueue();
            return all;
        });

    // The form of older servers.
    const QJsonArray list = answer["games"].toArray();
    for (const QJsonValue &game : list) {
        // In this form each game names its contact itself, so a connection that isn't the one
        // asked about can be made from `contactId` and `userId` without another request.
        const QString id = loose::text(game["contactId"]);
        const bool isAsked = connection && connection->id() == id;
        take(game,
             isAsked ? connection
                     : DuoService::instance().processDuoData({{"contactId", id}, {"userId", game["userId"]}}),
             "MultiplayerGameService.getGames (legacy)");
    }
    // Only an answer about all contacts can be held against the app's cached games. One about a
    // single contact says nothing of the others. `app` is set here, because `getGames` refuses
    // when both are missing.
    if (!connection)
        Store::instance().sync(games, &LumoMultiplayerGame::app, app);
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
    return Future<Games>::completed(games);
}

Outcome MultiplayerGameService::createOrUpdateGame(LumoConnection &connection, const QString &state,
                                                   const QJsonObject &gameData) {
    // These checks must stay ahead of `rawStateFor`, which reads the ids of both players without
    // looking for null.
    if (!Lumo::me() || !hasGames(Lumo::app()) || !connection.user())
        return Outcome::failed();
    const QString rawState = rawStateFor(connection, state);
    if (rawState.isNull())
        return Outcome::failed();
    // The callback holds a reference to the connection, which therefore has to outlive the
    // request.
    return writeGame(connection, rawState, {{"data", gameData}}).map([this, &connection](const QJsonObject &answer) {
        // The answer is keyed by connection like a list. When it has nothing for this one, the
        // future still completes, with a null game.
        const QJsonObject payload = answer["update"]["game"][connection.id()].toObject();
        LumoMultiplayerGame *game = payload.isEmpty() ? nullptr
                                                      : takeGame(payload, connection, Lumo::app()->id(),
                                                                 "MultiplayerGameService.createOrUpdateGame");
        LumoSignalQueue::instance().releaseSignalDispatchQueue();
        return game;
    });
}

Outcome MultiplayerGameService::nudgeGame(LumoMultiplayerGame &game, const QString &message, bool useFacebook) {
    // Writes the present state and data once more, unchanged. The game must have its connection by
    // now.
    const Outcome written = createOrUpdateGame(*game.connection(), game.state(), game.data().toObject());
    if (written.isComplete()) // refused, so there is nothing to remind of
        return written;
    // Both players exist at this point: without either of them the write above would have been
    // refused and returned already.
    const QJsonObject notification{{"recipientId", game.opponent()->id()},
                                   {"text", message},
                                   {"useFacebook", useFacebook},
                                   {"senderId", Lumo::me()->id()}};
    // The notification goes out without waiting for the answer to the write. The final `written`
    // makes the caller get the game, and not what the notification brought.
    return written.join(LumoSDKRequest::call("/client/notification/send", notification)).chain([written] {
        return written;
    });
}

Outcome MultiplayerGameService::deleteGame(LumoMultiplayerGame &game) {
    if (!Lumo::me() || game.app() != Lumo::app()) {
        LUMO_LOG.error("MultiplayerGameService", "cannot delete the game of another app");
        return Outcome::failed();
    }
    // Deleting takes two steps, one for each player. If user 42 deletes a game at "turn_7", the
    // platform gets "deletedBy_42"; when user 7 then deletes it, `state()` is already `DELETED`
    // and plain "deleted" is written.
    const bool isDeletedByOther = game.state() == LumoMultiplayerGame::DELETED;
    const QString rawState = isDeletedByOther ? LumoMultiplayerGame::DELETED : "deletedBy_" + Lumo::me()->id();
    // The record is touched only in the answer's callback, so the game stays as it is while the
    // request is under way.
    return writeGame(*game.connection(), rawState).map([&game, rawState] {
        game.setDeleted(rawState);
        game.remove();
        LumoSignalQueue::instance().releaseSignalDispatchQueue();
        return &game;
    });
}

LumoMultiplayerGame *MultiplayerGameService::takeGame(QJsonObject payload, LumoConnection &owner, const QString &appId,
                                                      const char *place) {
    // An `appId` in the payload wins over that of the request. The payload is passed by value so
    // that it can be completed here.
    if (!payload.contains("appId") && !appId.isEmpty())
        payload["appId"] = appId;
    LumoMultiplayerGame *game = processGameData(payload, owner);
    if (!game) {
        LUMO_LOG.warn(place, "null game created");
        return nullptr;
    }
    // `processGameData` ties the game to its owner but not the owner to the game. This adds the
    // other direction and stores the owner's change.
    owner.addGame(*game);
    Store::instance().updateModel(owner);
    return game;
}

LumoMultiplayerGame *MultiplayerGameService::processGameData(const QJsonObject &payload, LumoConnection &owner) {
    LumoApp *app = AppService::instance().processAppData({{"appId", payload["appId"]}});
    if (!app) {
        LUMO_LOG.warn("MultiplayerGameService", "attempting to create a game without appId!");
        return nullptr;
    }
    auto &store = Store::instance();
    // The id joins both sides, such as "c5:a9" for connection "c5" and app "a9". A second payload
    // for the same pair thus updates the same record.
    const QString id = owner.id() % ':' % app->id();
    LumoMultiplayerGame *game = store.getModel<LumoMultiplayerGame>(id);
    if (!game) {
        game = &store.create<LumoMultiplayerGame>(id);
        // The place is set only once, as the id already fixes the connection and the app.
        game->setPlace(owner, *app);
        store.updateModel(*game);
    }
    // Remembered before the payload overwrites it. A new record starts out empty, so its first
    // state counts as a change as well.
    const QString rawState = game->rawState();
    game->take(payload);
    // The order matters when a payload has both keys: "data" comes last and stays. With neither,
    // the data is left alone.
    for (const char *data : {"customData", "data"})
        if (payload.contains(QLatin1StringView(data)))
            game->changeData(payload[QLatin1StringView(data)]);
    // This only queues the signal, which waits until a caller releases the queue. Whoever calls
    // this method directly has to see to that.
    if (game->rawState() != rawState)
        LumoSignalQueue::instance().queueSignalWithValue(gameStateChanged, game);
    store.updateModel(*game);
    return game;
}
