#pragma once
#include "logic/records/ScoreFormula.h"
#include "state/Challenge.h"

namespace backend {

// What a player's answers to a quiz are worth, by the rules of the game itself.
struct Score {
    Score(const Quiz &quiz, const std::vector<Answer> &answers, const ScoreFormula &formula);

    int points = 0;
    int stars = 0; // mastery points
    int right = 0;
};

// Equal points make its creator the winner.
QString winnerOf(const Quiz &quiz, const QString &otherPlayer, const ScoreFormula &formula);

} // namespace backend
