#pragma once
#include "logic/records/Movie.h"
#include "logic/records/ScoreFormula.h"

// A question of a quiz, with the answers that both players gave to it.
class Question {
public:
    explicit Question(const JsonReader &json, bool opponentIsFirstUser = false);

    QString type;           // what the choices name: "Title", "Actor" or "Director"
    int answerPosition = 0; // of the right one among them
    std::vector<std::shared_ptr<const Movie>> movies;

    int userAnswerPosition = 0, opponentAnswerPosition = 0;
    int userAnswerTime = 0, opponentAnswerTime = 0; // milliseconds of the clip
    int userScore = 0, opponentScore = 0;           // as counted by whoever plays the quiz
    std::vector<int> removedAnswers;                // wrong ones, by position, that the player has paid popcorn for

    // Null when the server named none of the choices.
    std::shared_ptr<const Movie> getAnswerMovie() const;

    // True for the right answer.
    bool setUserAnswer(int position, int time);
    // The points of the answers, and the number of right answers in a row afterwards, from the number before.
    int computeUserScore(int combo, const ScoreFormula &formula) const;
    int computeOpponentScore(int combo, const ScoreFormula &formula) const;
    int computeUserCombo(int combo) const;
    int computeOpponentCombo(int combo) const;

    // The player's answer as the server takes it.
    QJsonObject toUserResult() const;
};
