#pragma once
#include "accounts/Chat.h"
#include "game/FilmRecords.h"

namespace backend {

// How the game server tells a player of challenges and quizzes.
class ChallengeRecords {
public:
    ChallengeRecords(State &state, const Catalogue &catalogue, const FilmRecords &films, Chat &chat)
        : _state(state)
        , _catalogue(catalogue)
        , _films(films)
        , _chat(chat) {}

    // All that the player has not given up.
    QJsonArray challengesOf(const Player &viewer) const;
    QJsonObject challenge(const Challenge &challenge, const Player &viewer) const;
    // Who the opponent is, for a game that does not know the challenge yet.
    QJsonObject meeting(const Challenge &challenge, const Player &viewer) const;
    // With its questions only when it is played.
    QJsonObject quiz(const Quiz &quiz, const Player &viewer, const QString &opponent, bool withQuestions) const;
    // What a message about it carries along, from the side of the player who writes.
    QJsonObject chatContext(const Quiz &quiz, const Player &writer) const;

private:
    QJsonArray questions(const Quiz &quiz) const;

    State &_state;
    const Catalogue &_catalogue;
    const FilmRecords &_films;
    Chat &_chat;
};

} // namespace backend
