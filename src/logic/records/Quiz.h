#pragma once
#include "logic/records/PlaylistInterstitial.h"
#include "logic/records/Question.h"

#include <optional>

// One quiz of a challenge. Its creator plays it first, then the other player answers it.
class Quiz {
public:
    static constexpr auto STATE_INIT = "init", STATE_SECOND_PLAYER_TURN = "secondPlayerTurn",
                          STATE_COMPLETED = "completed";

    Quiz(const JsonReader &json, const QString &userId);

    const QString createdBy;
    const qint64 createdAt; // all times in seconds since 1970
    std::optional<qint64> lastNotification;
    QString currentState;
    std::vector<Question> questions; // none in the list of challenges

    const QString genreId, genreName, genrePicUrl;
    const QStringList genreLocales;
    int userXp, opponentXp; // what both have mastered of the playlist
    const QString message;  // from the creator to the opponent
    std::optional<PlaylistInterstitial> interstitial;

    // Whether it has all that playing it takes.
    bool isPlayable() const;

    bool isCreatedByUser() const { return _isCreatedByUser; }
    bool getIsUserTurn() const;
    bool getIsSecondTurn() const { return currentState == STATE_SECOND_PLAYER_TURN; }
    bool getIsUserSecondTurn() const { return !_isCreatedByUser && getIsSecondTurn(); }
    // The player then meets the opponent's answers.
    bool hasOpponentPlayed() const { return !_isCreatedByUser && getIsUserTurn(); }
    bool isQuizCompleted() const { return currentState == STATE_COMPLETED; }
    // Its questions are the player's to answer.
    bool isAwaitingUser() const { return getIsUserTurn() && !isQuizCompleted(); }
    // One waits to be played, and no playlist need be picked.
    bool isQuizAlreadyGenerated() const { return !isQuizCompleted(); }
    void setCompletedState();
    void setWaitingState();
    // The player has answered it.
    void setPlayed() { hasOpponentPlayed() ? setCompletedState() : setWaitingState(); }

    // The device keeps the answers until the server has them. They name their quiz, so that they are never taken for
    // answers to the opponent's next one.
    QJsonObject toSavedAnswer(const Question &question) const;
    // Those of the kept answers that belong to this quiz.
    QJsonArray findSavedAnswers(const QJsonArray &saved) const;

private:
    const bool _isCreatedByUser;
};
