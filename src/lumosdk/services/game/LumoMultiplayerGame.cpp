/*
 * Keeps the platform's raw state of one game and reads it from the side of the signed-in user, so
 * the same string means different turns to the two players. Scores come out of the free-form data
 * by user id, and the opponent out of the connection. Connection and app are set through
 * `setPlace`; before that there is no opponent and no link to open.
 */
#include "lumosdk/services/game/LumoMultiplayerGame.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/RecordClass.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/connection/LumoConnection.h"

const RecordClass LumoMultiplayerGame::CLASS{
    "com.orbwell.lumosdk.services.multiplayergame::LumoMultiplayerGame",
    &LumoModel::CLASS,
    {
        field("_createdAt", &LumoMultiplayerGame::_createdAt, {"createdAt"}),
        field("_createdBy", &LumoMultiplayerGame::_createdBy, {"createdBy"}),
        field("_lastActionAt", &LumoMultiplayerGame::_lastActionAt, {"lastUpdatedAt"}),
        field("_rawState", &LumoMultiplayerGame::_rawState, {"state"}),
        field("_app", &LumoMultiplayerGame::_app),
        field("_connection", &LumoMultiplayerGame::_connection),
    },
};

QString LumoMultiplayerGame::state() const {
    if (_rawState.isEmpty())
        return {};
    // This has to come before the test for the turn: "deletedBy_42" also has "42" as its second
    // part, and would otherwise be user 42's turn.
    if (_rawState.contains("deleted"))
        return DELETED;
    const LumoMe *me = Lumo::me();
    // For user 42, "turn_42" splits at the underscore into "turn" and "42", so it is my turn. Any
    // other id, and also nobody being signed in, ends below as the opponent's turn.
    if (me && _rawState.section('_', 1, 1) == me->id())
        return _rawState.contains("firstTurn") ? MY_TURN_NEW : MY_TURN;
    return _rawState.contains("canNudge") ? OPPONENT_TURN_NUDGE : OPPONENT_TURN;
}

LumoUser *LumoMultiplayerGame::opponent() const {
    return _connection ? _connection->user() : nullptr;
}

unsigned LumoMultiplayerGame::scoreIn(const QString &key, const LumoUser *user) const {
    return user ? unsigned(loose::int32(getData(key)[user->id()])) : 0;
}

unsigned LumoMultiplayerGame::myScore() const {
    return score(Lumo::me());
}

unsigned LumoMultiplayerGame::myGlobalScore() const {
    return globalScore(Lumo::me());
}

QString LumoMultiplayerGame::openURL() const {
    const QString address = _app ? _app->openURL() : QString();
    const LumoUser *other = opponent(), *me = Lumo::me();
    if (address.isEmpty() || !other || !me || !Lumo::app())
        return {};
    // The address is that of the game's app, but `appId` names the running app, from which the
    // player comes.
    return address + "challenge/" + other->id() + "/?userId=" + me->id() + "&appId=" + Lumo::app()->id();
}

void LumoMultiplayerGame::setPlace(LumoConnection &connection, LumoApp &app) {
    _connection = &connection;
    _app = &app;
}

void LumoMultiplayerGame::setDeleted(const QString &rawState) {
    changeProperty(_rawState, rawState);
    changeProperty(_data, {});
}

void LumoMultiplayerGame::remove() {
    // The connection lets go of the game first, so that its list doesn't keep a record that is
    // being removed.
    if (_connection) {
        _connection->removeGame(*this);
        Store::instance().updateModel(*_connection);
    }
    LumoModel::remove();
}
