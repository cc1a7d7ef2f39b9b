#pragma once
class QuizManager;

// What a quiz has brought the player, as its result tells it.
struct QuizOutcome {
    bool hasWon;
    int coins;

    // As long as the opponent has not played, the player has won nothing.
    static QuizOutcome of(const QuizManager &quiz);
};
