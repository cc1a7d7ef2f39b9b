#pragma once
#include "game/Achievements.h"
#include "game/ChallengeRecords.h"

namespace backend {

// Whose turn it is in a challenge, and what comes of each quiz.
class Turns {
public:
    Turns(State &state, const Catalogue &catalogue, const ChallengeRecords &records, const Achievements &achievements);
    void addTo(Operations &game);

    // What players do, those of the stand-in's own included.
    Challenge &begin(const QString &player, const QString &opponent, bool isRandom);
    void create(Challenge &challenge, const QString &player, const Playlist &playlist);
    void answer(Challenge &challenge, Player &player, std::vector<Answer> answers);

    // One of them whom the player could meet next, or none when there is a game with each.
    const Rival *strangerTo(const Player &player) const;

    // Whether a film can be shown at once.
    std::function<bool(const Film &)> isReady;

    // What a chat message about a quiz carries along.
    QJsonObject chatContext(const Player &player, const QString &opponent, qint64 createdAt) const;

private:
    std::vector<const Film *> chooseFilms(const Challenge &challenge, const Playlist &playlist);
    QJsonObject getQuiz(const Call &call);
    QString opponentMeantBy(const Call &call);
    void checkRoomFor(const Player &player, const QString &opponentId) const;
    QJsonObject finish(const Call &call);
    QJsonObject remove(const Call &call);
    QJsonObject statistics(const Call &call) const;
    void pay(Player &player, const Quiz &quiz, const QString &opponent) const;

    State &_state;
    const Catalogue &_catalogue;
    const ChallengeRecords &_records;
    const Achievements &_achievements;
};

} // namespace backend
