#pragma once
#include "lumosdk/core/LumoModel.h"

class LumoApp;
class LumoConnection;
class LumoUser;

// A game by turns that the signed-in user plays with a contact in one app of the family. The platform keeps whose turn
// it is, and free-form data of the app.
class LumoMultiplayerGame final : public LumoModel {
public:
    static inline const QString MY_TURN_NEW = "myTurnNew"; // the first one
    static inline const QString MY_TURN = "myTurn";
    static inline const QString OPPONENT_TURN_NUDGE = "opponentTurnNudge"; // who may be reminded
    static inline const QString OPPONENT_TURN = "opponentTurn";
    static inline const QString DELETED = "deleted";
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &createdAt() const { return _createdAt; }
    const QString &createdBy() const { return _createdBy; }
    const QString &lastActionAt() const { return _lastActionAt; }
    LumoApp *app() const { return _app; }
    LumoConnection *connection() const { return _connection; }
    const QJsonValue &data() const { return _data; }
    // One of those above; null when it is unknown.
    QString state() const;

    LumoUser *opponent() const;
    // In this game, and in all that were played here. 0 when there is none.
    unsigned score(const LumoUser *user) const { return scoreIn("scores", user); }
    unsigned myScore() const;
    unsigned opponentScore() const { return score(opponent()); }
    unsigned globalScore(const LumoUser *user) const { return scoreIn("globalScores", user); }
    unsigned myGlobalScore() const;
    unsigned opponentGlobalScore() const { return globalScore(opponent()); }

    // Opens the game in its app; null when that is not installed.
    QString openURL() const;

    const QString &rawState() const { return _rawState; }
    void setPlace(LumoConnection &connection, LumoApp &app);
    void setDeleted(const QString &rawState);
    void remove() override;

private:
    unsigned scoreIn(const QString &key, const LumoUser *user) const;

    QString _createdAt, _createdBy, _lastActionAt, _rawState;
    LumoApp *_app = nullptr;
    LumoConnection *_connection = nullptr;
};
