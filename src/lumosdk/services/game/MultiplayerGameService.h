#pragma once
#include "lumosdk/services/game/LumoMultiplayerGame.h"
#include "lumosdk/utils/Future.h"

#include <vector>

// The games by turns of the signed-in user. All of it is for contacts; a group has no games.
class MultiplayerGameService {
public:
    using Games = std::vector<LumoMultiplayerGame *>;

    static MultiplayerGameService &instance();

    Games getCachedGames() const;
    Games getCachedGamesOfUser(const LumoUser &user) const;
    Games getCachedGamesOfApp(const LumoApp &app) const;

    // Those with a contact, in an app, or both; without either, all of this app.
    Future<Games> getGames(LumoConnection *connection = nullptr, const LumoApp *app = nullptr);
    // Writes whose turn it is in this app, as a state of `LumoMultiplayerGame`.
    Future<LumoMultiplayerGame *> createOrUpdateGame(LumoConnection &connection, const QString &state,
                                                     const QJsonObject &gameData = {});
    // Reminds the opponent of the turn.
    Future<LumoMultiplayerGame *> nudgeGame(LumoMultiplayerGame &game, const QString &message,
                                            bool useFacebook = false);
    Future<LumoMultiplayerGame *> deleteGame(LumoMultiplayerGame &game);

    // The platform has told another state.
    Signal<LumoMultiplayerGame *> gameStateChanged;

    // Takes a payload in. None without an `appId`.
    LumoMultiplayerGame *processGameData(const QJsonObject &payload, LumoConnection &owner);
    // The same for one of an answer, whose `appId` may be left out; the owner then has the game. `place` is for the
    // log.
    LumoMultiplayerGame *takeGame(QJsonObject payload, LumoConnection &owner, const QString &appId, const char *place);

private:
    Future<Games> takeList(const QJsonObject &answer, LumoConnection *connection, const LumoApp *app);
};
