/*
 * Judges the quiz from the score difference: at 5 to 5 the player wins only with a previous quiz
 * behind it.
 */
#include "ui/screens/result/QuizOutcome.h"

#include "logic/quiz/QuizManager.h"

QuizOutcome QuizOutcome::of(const QuizManager &quiz) {
    const int ahead = quiz.getUserScore() - quiz.getOpponentScore();
    const bool hasCreatedIt = quiz.hasPreviousQuiz(); // who then wins a tie
    const bool hasWon = quiz.hasOpponentPlayed() && (ahead > 0 || (ahead == 0 && hasCreatedIt));
    return {hasWon, quiz.coinsFor(hasWon)};
}
