/*
 * Lets the catalogue's rivals act as players who answer quizzes, send new ones, take up
 * invitations and chat. The constructor gives them their players; after that nothing runs by
 * itself, and a call of catchUp() does what has fallen due, which hasPassed() decides from kept
 * times and the clock. Their quizzes go through the same steps of Turns as those of people, so the
 * results land in the same shared state.
 */
#include "game/Rivals.h"

#include "catalogue/Dice.h"
#include "game/RivalTalk.h"
#include "state/Time.h"

namespace backend {

Rivals::Rivals(State &state, const Catalogue &catalogue, const FilmRecords &records, Turns &turns, Chat &chat,
               const Achievements &achievements)
    : _state(state)
    , _catalogue(catalogue)
    , _records(records)
    , _turns(turns)
    , _chat(chat)
    , _achievements(achievements) {
    for (const Rival &rival : catalogue.rivals)
        enter(rival).hasJoined = true;
    // Facebook users are only refreshed if the state has them already. Whether they have joined is
    // left as it was, since an invited one may still be thinking.
    for (const Rival &other : catalogue.facebookUsers)
        if (state.player(other.id))
            enter(other);
}

// Also called for players who exist, to bring what the catalogue says about them up to date.
Player &Rivals::enter(const Rival &rival) {
    Player &player = _state.addPlayer(rival.id);
    player.username = rival.firstName.toLower();
    player.firstName = rival.firstName;
    player.lastName = rival.lastName;
    player.location = rival.location;
    player.facebookId = _catalogue.facebookId(rival);
    player.pictureUrl = _records.portrait(rival);
    player.vipUntil = rival.isVip ? std::numeric_limits<qint32>::max() : 0;
    return player;
}

void Rivals::welcomeInvited() {
    // The first Facebook user of the catalogue counts as the one who invites, so that list must
    // not be empty.
    const QString owner = _catalogue.facebookId(_catalogue.facebookUsers.front());
    const Player *const inviter = _state.find([&](const Player &player) { return player.facebookId == owner; });
    for (const auto &[id, time] : _state.invited) {
        const Rival &invited = *_catalogue.rival(id);
        const Player *const known = _state.player(id);
        // Skips those who have joined, those who don't want to, and those whose time to think
        // isn't over; the last are looked at again at the next call.
        if ((known && known->hasJoined) || !_catalogue.isWilling(invited) || !hasPassed(invited.pace, time))
            continue;
        // They join even if there is nobody to play with or a challenge exists already; only the
        // first quiz is left out then.
        enter(invited).hasJoined = true;
        if (!inviter || _state.challenge(inviter->id, id))
            continue;
        _state.contact(id, inviter->id, "facebook");
        // The newcomer creates the quiz and answers it at once, so the inviter finds it ready to
        // play.
        Challenge &challenge = _turns.begin(id, inviter->id, false);
        _turns.create(challenge, id, _catalogue.playlists.front());
        _turns.answer(challenge, *_state.player(id), answersTo(challenge.quiz, invited));
    }
}

void Rivals::catchUp() {
    // New players come first, so that they can take part in the steps below. Quizzes come before
    // the talk, which can then speak of their results.
    welcomeInvited();
    for (auto &[id, challenge] : _state.challenges)
        for (const QString &player : {challenge.a, challenge.b})
            if (const Rival *rival = _catalogue.rival(player);
                rival && _state.player(player)->hasJoined && challenge.quiz.isTurnOf(player) &&
                hasPassed(rival->pace, double(challenge.quiz.waitingSince)))
                play(challenge, *rival);
    // This adds challenges and so waits until the loop over them has ended; play() only changes
    // the ones that are there.
    beginGames();
    for (auto &[id, contact] : _state.contacts)
        for (const QString &player : {contact.a, contact.b})
            if (const Rival *rival = _catalogue.rival(player); rival && _state.player(player)->hasJoined)
                talk(contact, *rival);
}

void Rivals::playAmongThemselves() {
    constexpr size_t OPPONENTS = 2;
    constexpr int QUIZZES = 2;
    const std::vector<Rival> &rivals = _catalogue.rivals;
    // The first two rivals are the first pair below, so their challenge shows that all this has
    // been done. At least two rivals are needed.
    if (_state.challenge(rivals[0].id, rivals[1].id))
        return;
    for (size_t i = 0; i < rivals.size(); ++i)
        for (size_t distance = 1; distance <= OPPONENTS; ++distance) {
            // Each one meets the next two in a circle: of ten rivals, number 9 meets 0 and 1.
            const Rival *pair[] = {&rivals[i], &rivals[(i + distance) % rivals.size()]};
            Challenge &challenge = _turns.begin(pair[0]->id, pair[1]->id, true);
            _turns.create(challenge, pair[0]->id, _catalogue.playlists.front());
            // The first of the pair creates a quiz and answers it. The second then answers it too
            // and sends one back, which is left waiting.
            _turns.answer(challenge, *_state.player(pair[0]->id), answersTo(challenge.quiz, *pair[0]));
            for (int quiz = 1; quiz < QUIZZES; ++quiz)
                play(challenge, *pair[quiz % 2]);
        }
    for (const Rival &rival : rivals) {
        Player &player = *_state.player(rival.id);
        // Every playlist that they have scored in becomes their own, along with a like for one of
        // its first five films. Each of these playlists must therefore have five.
        for (const auto &[playlist, points] : player.mastery) {
            player.playlists << playlist;
            player.likes << _catalogue.playlist(playlist)->films[size_t(player.quizzes) % 5]->id;
        }
        player.likes.removeDuplicates();
        _achievements.takeNew(player);
    }
}

bool Rivals::hasPassed(double seconds, double since) const {
    // With a patience of 0.5, a pace of 60 is over after 30 seconds.
    return exactTime() - since >= seconds * patience;
}

// Now and then somebody new has a quiz for a player who knows the game, unless enough of them wait already.
void Rivals::beginGames() {
    constexpr int PAUSE = 240, QUIZZES = 2, MOST_WAITING = 2, MOST_GAMES = 8;
    for (auto &[id, player] : _state.players) {
        // The pause runs from the later of the two times, so neither a new player nor one who was
        // just challenged gets a quiz at once.
        const double last = double(std::max(player.created, player.challengedAt));
        if (!player.hasJoined || _catalogue.rival(id) || player.quizzes < QUIZZES || exactTime() - last < PAUSE)
            continue;
        int games = 0, waiting = 0;
        for (const auto &[number, challenge] : _state.challenges) {
            games += challenge.has(id);
            // Counts the challenges that somebody else began with this player and in which no quiz
            // has been completed.
            waiting += challenge.b == id && !challenge.lastCompleted();
        }
        const Rival *const rival = _turns.strangerTo(player);
        if (!rival || games >= MOST_GAMES || waiting >= MOST_WAITING)
            continue;
        player.challengedAt = now();
        // The rival must be the one who begins, as the count of waiting games above looks for the
        // player in the second place.
        sendQuiz(_turns.begin(rival->id, id, true), *rival);
    }
}

// The player's quiz, then one of their own.
void Rivals::play(Challenge &challenge, const Rival &rival) {
    // The answer must come first: create() keeps the old quiz only if it is completed, and would
    // otherwise replace it for good.
    _turns.answer(challenge, *_state.player(rival.id), answersTo(challenge.quiz, rival));
    sendQuiz(challenge, rival);
}

// Mostly from a playlist that the opponent has, whose stars add up; the others are there to be wished for.
void Rivals::sendQuiz(Challenge &challenge, const Rival &rival) {
    constexpr double OTHERS = 0.25;
    const QStringList &owned = _state.player(challenge.other(rival.id))->playlists;
    const auto &all = _catalogue.playlists;
    // Without playlists of their own the opponent gets any. The quarter that is drawn from all can
    // hit an owned one as well.
    const Playlist *const playlist = owned.isEmpty() || Random::next() < OTHERS
                                         ? &all[Random::below(all.size())]
                                         : _catalogue.playlist(owned[qsizetype(Random::below(size_t(owned.size())))]);
    Player &player = *_state.player(rival.id);
    player.lastSeen = now();
    _turns.create(challenge, rival.id, *playlist);
    // The rival answers its own quiz right away, which hands the turn to the opponent.
    _turns.answer(challenge, player, answersTo(challenge.quiz, rival));
}

// Nobody is lucky or unlucky all along: what differs is by one answer at most, and which ones are right.
std::vector<Answer> Rivals::answersTo(const Quiz &quiz, const Rival &rival) const {
    std::vector<bool> rights(quiz.questions.size());
    const double most = double(rights.size());
    // With a skill of 0.7 and five questions this lies between 2.5 and 4.5, which rounds to 3 or 4
    // right answers. The clamp keeps a very good or bad rival within the number of questions,
    // which the fill below relies on.
    const double count = std::clamp(rival.skill * most + 2 * Random::next() - 1, 0., most);
    std::fill_n(rights.begin(), std::lround(count), true);
    shuffle(rights);
    std::vector<Answer> answers;
    for (const Question &question : quiz.questions) {
        // The number of answers so far is also the index of the question.
        const bool isRight = rights[answers.size()];
        // Goes 1 to 3 places on and wraps around, so it can't hit the right one: from 2 it gives
        // 3, 0 or 1.
        const int wrong = (question.answerIndex + 1 + int(Random::next() * 3)) % 4;
        const double seconds = std::clamp(rival.seconds * (0.5 + Random::next()), 0.5, 9.9);
        // Cut down to tenths of a second, in milliseconds: 3.47 seconds become 3400.
        answers.push_back({int(seconds * 10) * 100, isRight ? question.answerIndex : wrong});
    }
    return answers;
}

void Rivals::talk(Contact &contact, const Rival &rival) {
    constexpr double THOUGHT = 6, FORGOTTEN = 4 * 3600; // seconds
    const RivalTalk words(_catalogue, rival);
    const QString player = contact.other(rival.id);
    const Challenge *const challenge = _state.challenge(player, rival.id);
    if (challenge && challenge->isRandom && _state.player(player)->settings["chatFiltered"].toBool())
        return; // the player doesn't want to hear from strangers
    const Quiz *const played = challenge ? challenge->lastCompleted() : nullptr;
    const Message *const last = contact.messages.empty() ? nullptr : &contact.messages.back();
    // While the player's message is unanswered, nothing else is said, even if the pause isn't over
    // yet.
    if (last && last->from == player) {
        if (hasPassed(words.pauseBefore(*last), last->sentAt))
            say(contact, rival, words.answer(contact, played));
        return;
    }
    // Every other quiz is worth a word, and a turn that has been forgotten.
    const double spoken = last ? last->sentAt : 0;
    // The parity of the creation time stays the same from call to call, so a quiz that was passed
    // over isn't remarked on later. Any message after the quiz ended rules the remark out too,
    // which also keeps it from being said twice; the reminder below works alike.
    if (played && played->createdAt % 2 == 0 && spoken < double(played->waitingSince) &&
        hasPassed(THOUGHT, double(played->waitingSince)))
        say(contact, rival, words.remark(contact, *played));
    else if (challenge && challenge->quiz.isTurnOf(player) && !challenge->quiz.first.empty() &&
             spoken < double(challenge->quiz.waitingSince) &&
             hasPassed(FORGOTTEN, double(challenge->quiz.waitingSince)))
        say(contact, rival, words.reminder(contact));
}

void Rivals::say(Contact &contact, const Rival &rival, const QString &text) {
    // Whoever writes has to be seen as having been there.
    _state.player(rival.id)->lastSeen = now();
    _chat.say(contact, rival.id, text);
}

} // namespace backend
