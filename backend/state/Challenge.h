#pragma once
#include "state/Saved.h"

namespace backend {

struct Answer {
    int time = 0; // milliseconds of the film
    int index = 0;

    void fields(auto field) {
        field("answerTime", time);
        field("answerIndex", index);
    }
};

struct Question {
    QString type;
    int answerIndex = 0;
    QStringList films = {}; // ids, as many as there are choices

    void fields(auto field) {
        field("type", type);
        field("answerIndex", answerIndex);
        field("films", films);
    }
};

// Its creator plays it first, then the other player answers it.
struct Quiz {
    qint64 createdAt = 0;
    QString createdBy, playlist;
    std::vector<Question> questions;
    std::vector<Answer> first, second; // of the creator and of the other player, once they have played
    qint64 waitingSince = 0;           // for the other player, once its creator has played it
    qint64 lastNotification = 0;
    bool isCreatorPaid = false; // who hears of the outcome later, with the next quiz

    bool isCompleted() const { return !second.empty(); }
    QString state() const { return isCompleted() ? "completed" : first.empty() ? "init" : "secondPlayerTurn"; }
    bool isTurnOf(const QString &player) const { return !isCompleted() && first.empty() == (player == createdBy); }

    void fields(auto field) {
        field("createdAt", createdAt);
        field("createdBy", createdBy);
        field("playlist", playlist);
        field("questions", questions);
        field("first", first);
        field("second", second);
        field("waitingSince", waitingSince);
        field("lastNotification", lastNotification);
        field("isCreatorPaid", isCreatorPaid);
    }
};

// What two players did in a week.
struct Week {
    qint64 end = 0;
    std::map<QString, int> wins;                         // by player
    std::map<QString, std::map<QString, int>> playlists; // how often each player chose each

    void fields(auto field) {
        field("end", end);
        field("wins", wins);
        field("playlists", playlists);
    }
};

// Quiz after quiz between two players.
struct Challenge {
    QString id, a, b;
    bool isRandom = false;
    Quiz quiz;
    std::optional<Quiz> previous; // the last completed one, once another has followed
    std::vector<Week> weeks;      // oldest first, only those in which they played
    QStringList deletedBy;

    bool has(const QString &player) const { return a == player || b == player; }
    const QString &other(const QString &player) const { return a == player ? b : a; }

    const Quiz *lastCompleted() const { return quiz.isCompleted() ? &quiz : previous ? &*previous : nullptr; }
    // The one that ends then, made when they first play in it.
    Week &week(qint64 end) {
        if (weeks.empty() || weeks.back().end != end)
            weeks.emplace_back().end = end;
        return weeks.back();
    }
    // Quizzes won, in one week or in all.
    int wins(const QString &player, std::optional<qint64> weekEnd = {}) const {
        int wins = 0;
        for (const Week &week : weeks)
            if (const auto won = week.wins.find(player);
                won != week.wins.end() && week.end == weekEnd.value_or(week.end))
                wins += won->second;
        return wins;
    }

    void fields(auto field) {
        field("id", id);
        field("a", a);
        field("b", b);
        field("isRandom", isRandom);
        field("quiz", quiz);
        field("previous", previous);
        field("weeks", weeks);
        field("deletedBy", deletedBy);
    }
};

} // namespace backend
