#pragma once
#include "game/Turns.h"

namespace backend {

// The stand-in's own players, so that one person alone can play the whole game.
class Rivals {
public:
    Rivals(State &state, const Catalogue &catalogue, const FilmRecords &records, Turns &turns, Chat &chat,
           const Achievements &achievements);

    // Lets them do all that has fallen due since the last time.
    void catchUp();
    // Gives them a past of their own, once there is somebody who looks at it.
    void playAmongThemselves();
    // How long they wait, as a part of their usual time. With 0 they play at once.
    double patience = 1;

private:
    // Gives somebody a player.
    Player &enter(const Rival &rival);
    // Friends at Facebook who have thought about their invitation.
    void welcomeInvited();
    bool hasPassed(double seconds, double since) const;
    void beginGames();
    void play(Challenge &challenge, const Rival &rival);
    void sendQuiz(Challenge &challenge, const Rival &rival);
    std::vector<Answer> answersTo(const Quiz &quiz, const Rival &rival) const;
    void talk(Contact &contact, const Rival &rival);
    void say(Contact &contact, const Rival &rival, const QString &text);

    State &_state;
    const Catalogue &_catalogue;
    const FilmRecords &_records;
    Turns &_turns;
    Chat &_chat;
    const Achievements &_achievements;
};

} // namespace backend
