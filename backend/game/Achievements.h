#pragma once
#include "Call.h"
#include "game/Score.h"

namespace backend {

class Catalogue;

// What players are rewarded for by a badge, in levels. What counts towards it stands in their records.
class Achievements {
public:
    explicit Achievements(const Catalogue &catalogue);
    void addTo(Operations &game) const;

    // What happens to players and may count. Best values only grow.
    static void count(Player &player, const QString &kind, double more = 1);
    static void best(Player &player, const QString &kind, double value);
    static void countQuiz(Player &player, const Quiz &quiz, const std::vector<Answer> &answers, const Score &score);

    // The badges that the player has won since the last time, as the result of a quiz tells of them.
    QJsonArray takeNew(Player &player) const;
    QJsonArray progress(const Player &player) const;

private:
    struct Level {
        QString id, kind, text;
        int level, rank, goal; // the first rank is the highest
        bool isBest;           // the record is a best value, no count
    };

    std::vector<Level> _levels;
};

} // namespace backend
