/*
 * Adds up points, mastery stars and right answers of one side of a quiz, and compares both sides
 * for the winner.
 */
#include "game/Score.h"

#include "logic/records/MasteryManager.h"

namespace backend {

Score::Score(const Quiz &quiz, const std::vector<Answer> &answers, const ScoreFormula &formula) {
    int combo = 0; // right answers in a row
    // There must not be more answers than questions.
    for (size_t i = 0; i < answers.size(); ++i) {
        if (answers[i].index != quiz.questions[i].answerIndex) {
            combo = 0;
            continue;
        }
        // Points use the streak before this answer, stars include it: the third right answer in a
        // row passes 2 here and 3 below.
        points += formula.points(answers[i].time, combo);
        stars += MasteryManager::getStarsFromCombo(++combo);
        ++right;
    }
}

QString winnerOf(const Quiz &quiz, const QString &otherPlayer, const ScoreFormula &formula) {
    return Score(quiz, quiz.second, formula).points > Score(quiz, quiz.first, formula).points ? otherPlayer
                                                                                              : quiz.createdBy;
}

} // namespace backend
