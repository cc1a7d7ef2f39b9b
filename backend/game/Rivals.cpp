#include "game/Rivals.h"

#include "catalogue/Dice.h"
#include "state/Time.h"

namespace backend {

Rivals::Rivals(State &state, const Catalogue &catalogue, const FilmRecords &records, Turns &turns)
    : _state(state)
    , _catalogue(catalogue)
    , _turns(turns) {
    for (const Rival &rival : catalogue.rivals) {
        Player &player = state.addPlayer(rival.id);
        player.username = rival.firstName.toLower();
        player.firstName = rival.firstName;
        player.lastName = rival.lastName;
        player.location = rival.location;
        player.pictureUrl = records.portrait(rival);
        player.vipUntil = rival.isVip ? std::numeric_limits<qint32>::max() : 0;
        player.hasJoined = true;
    }
}

void Rivals::catchUp() {
    for (auto &[id, challenge] : _state.challenges)
        for (const QString &player : {challenge.a, challenge.b})
            if (const Rival *rival = _catalogue.rival(player);
                rival && challenge.quiz.isTurnOf(player) && isDue(*rival, challenge.quiz.waitingSince))
                play(challenge, *rival);
    for (auto &[id, contact] : _state.contacts)
        for (const QString &player : {contact.a, contact.b})
            if (const Rival *rival = _catalogue.rival(player); rival && !contact.messages.empty() &&
                                                               contact.messages.back().from != player &&
                                                               isDue(*rival, qint64(contact.messages.back().sentAt)))
                chat(contact, *rival);
}

bool Rivals::isDue(const Rival &rival, qint64 since) const {
    return double(now() - since) >= rival.pace * patience;
}

// The player's quiz, then one of their own.
void Rivals::play(Challenge &challenge, const Rival &rival) {
    Player &player = *_state.player(rival.id);
    player.lastSeen = now();
    _turns.answer(challenge, player, answersTo(challenge.quiz, rival));
    const auto &playlists = _catalogue.playlists;
    _turns.create(challenge, rival.id, playlists[size_t(Random::next() * double(playlists.size()))]);
    _turns.answer(challenge, player, answersTo(challenge.quiz, rival));

    constexpr double TALKATIVE = 0.3;
    if (Random::next() < TALKATIVE)
        chat(_state.contact(challenge.other(rival.id), rival.id), rival);
}

std::vector<Answer> Rivals::answersTo(const Quiz &quiz, const Rival &rival) const {
    std::vector<Answer> answers;
    for (const Question &question : quiz.questions) {
        const bool isRight = Random::next() < rival.skill;
        const int wrong = (question.answerIndex + 1 + int(Random::next() * 3)) % 4;
        const double seconds = std::clamp(rival.seconds * (0.5 + Random::next()), 0.5, 9.9);
        answers.push_back({int(seconds * 10) * 100, isRight ? question.answerIndex : wrong});
    }
    return answers;
}

void Rivals::chat(Contact &contact, const Rival &rival) {
    _state.player(rival.id)->lastSeen = now();
    Chat::say(contact, rival.id, rival.words[int(Random::next() * double(rival.words.size()))]);
}

} // namespace backend
