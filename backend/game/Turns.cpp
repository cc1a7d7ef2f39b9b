/*
 * Carries a challenge between two players from turn to turn. begin() opens it, create() puts a
 * quiz in it, and answer() stores and scores one side's answers and counts them for the week.
 * Whoever answered the other's quiz creates the next, and the completed one is then kept as the
 * previous. The opponent is paid on answering, the creator on fetching the quiz that follows.
 * People come in through getQuiz() and finish(), while rivals use the same steps without a call.
 */
#include "game/Turns.h"

#include "catalogue/Dice.h"
#include "game/Score.h"
#include "logic/records/MasteryManager.h"
#include "logic/records/quizSize.h"
#include "logic/server/Errors.h"
#include "state/Time.h"

namespace backend {

namespace {

constexpr int COINS_FOR_WINNER = 3, COINS_FOR_OTHER = 1;

QString questionType() {
    // One draw makes 60% titles, 20% actors and 20% directors.
    const double chance = Random::next();
    return chance < 0.6 ? "Title" : chance < 0.8 ? "Actor" : "Director";
}

std::vector<Answer> answersOf(const Call &call) {
    std::vector<Answer> answers;
    saved::read(call.json("answers"), answers);
    const auto isPossible = [](const Answer &answer) {
        return answer.time >= 0 && answer.index >= 0 && answer.index < ANSWERS_OF_QUESTION;
    };
    // All answers are refused if one is out of range or the number is wrong. Score relies on this,
    // as it looks up a question for every answer.
    if (answers.size() != QUESTIONS_OF_QUIZ || !std::ranges::all_of(answers, isPossible))
        throw Refusal{Errors::WRONG_ANSWERS_FORMAT};
    return answers;
}

} // namespace

Turns::Turns(State &state, const Catalogue &catalogue, const ChallengeRecords &records,
             const Achievements &achievements)
    : _state(state)
    , _catalogue(catalogue)
    , _records(records)
    , _achievements(achievements) {
    // The catalogue may have lost films since the state was kept.
    const auto isKnown = [&](const Quiz &quiz) {
        return catalogue.playlist(quiz.playlist) && std::ranges::all_of(quiz.questions, [&](const Question &question) {
                   return std::ranges::all_of(question.films, [&](const QString &id) { return catalogue.film(id); });
               });
    };
    // One lost film or playlist drops the whole challenge with its weeks. Other code looks these
    // ids up without a check, so this has to happen before any challenge is used.
    std::erase_if(state.challenges, [&](const auto &entry) {
        const auto &[id, challenge] = entry;
        return !isKnown(challenge.quiz) || (challenge.previous && !isKnown(*challenge.previous));
    });
}

void Turns::addTo(Operations &game) {
    game["GET quiz/get/"] = [this](const Call &call) { return getQuiz(call); };
    game["POST quiz/finish/"] = [this](const Call &call) { return finish(call); };
    game["POST quiz/delete/"] = [this](const Call &call) { return remove(call); };
    game["GET quiz/stats/"] = [this](const Call &call) { return statistics(call); };
    game["POST user/nudge/"] = [this](const Call &call) {
        // Without such a challenge the nudge is passed over silently.
        if (Challenge *challenge = _state.challenge(call.player().id, call.text("opponentId")))
            challenge->quiz.lastNotification = now();
        return QJsonObject();
    };
}

// Both players must exist. The new challenge has no real quiz yet, so create() has to follow.
Challenge &Turns::begin(const QString &player, const QString &opponent, bool isRandom) {
    const QString id = _state.newId();
    Challenge &challenge = _state.challenges[id];
    challenge.id = id;
    challenge.a = player;
    challenge.b = opponent;
    challenge.isRandom = isRandom;
    Achievements::count(*_state.player(player), "makingFriends");
    Achievements::count(*_state.player(opponent), "popularity");
    return challenge;
}

void Turns::create(Challenge &challenge, const QString &player, const Playlist &playlist) {
    // Also notes the films as seen by the players, so it may run only once for each quiz.
    const auto films = chooseFilms(challenge, playlist);
    Quiz quiz;
    // Two quizzes in the same second must differ: if the last one has 1000 and it is still 1000,
    // this one gets 1001.
    quiz.createdAt = std::max(now(), challenge.quiz.createdAt + 1); // it is known by this time
    quiz.createdBy = player;
    quiz.playlist = playlist.id;
    for (size_t i = 0; i < QUESTIONS_OF_QUIZ; ++i) {
        Question question{.type = questionType()};
        for (const Film *film : _catalogue.wrongAnswers(*films[i], question.type))
            question.films << film->id;
        question.answerIndex = int(Random::next() * ANSWERS_OF_QUESTION);
        // The index is drawn first and the right film is put there. With wrong films A, B, C and
        // index 1 the order becomes A, right, B, C.
        question.films.insert(question.answerIndex, films[i]->id);
        quiz.questions.push_back(question);
    }
    // The creator's coins and the chat still need the completed quiz. One that isn't completed is
    // simply replaced.
    if (challenge.quiz.isCompleted())
        challenge.previous = std::move(challenge.quiz);
    challenge.quiz = std::move(quiz);
}

// Films that neither player has seen lately; of them those that can be shown at once, and then those that the stars of
// one of the two have opened. The stand-in's own players never tire.
std::vector<const Film *> Turns::chooseFilms(const Challenge &challenge, const Playlist &playlist) {
    constexpr qsizetype RECENT = 15 * QUESTIONS_OF_QUIZ; // some of these quizzes have yet to be played
    int level = 0;
    std::vector<QStringList *> seen;
    for (const QString &id : {challenge.a, challenge.b}) {
        Player &player = *_state.player(id);
        // The better of the two decides, so a beginner can get films that only the opponent has
        // opened.
        level = std::max(level, MasteryManager::getMasteryFromXp(player.masteryOf(playlist.id)).level);
        // Rivals are left out of the list, so their films are neither looked at nor noted.
        if (!_catalogue.rival(id))
            seen.push_back(&player.films);
    }
    const auto open = playlist.filmsAt(level);
    const auto rank = [&](const Film *film) {
        // Counts from the end of the list: the film seen last has 1. With two lists the smaller
        // number holds, and a film in neither keeps the maximum.
        qsizetype since = std::numeric_limits<qsizetype>::max(); // films
        for (const QStringList *list : seen)
            if (const qsizetype place = list->lastIndexOf(film->id); place >= 0)
                since = std::min(since, list->size() - place);
        // Smaller is better and false comes before true, so the tests weigh in this order: not
        // seen lately, ready, open. Among equals the minus puts the film first that was seen
        // longest ago or not at all. Without isReady all films count as ready.
        return std::tuple(since <= RECENT, isReady && !isReady(*film), std::ranges::find(open, film) == open.end(),
                          -since);
    };
    auto films = playlist.films;
    // The stable sort keeps the shuffled order among films of equal rank; without the shuffle they
    // would come in the order of the catalogue.
    shuffle(films);
    std::ranges::stable_sort(films, {}, rank);
    // The playlist must have at least this many films, or the rest would be null pointers.
    films.resize(QUESTIONS_OF_QUIZ);
    for (QStringList *list : seen)
        for (const Film *film : films) {
            // A film that comes again moves to the end, so its place tells when it was last seen
            // and the list holds it once.
            list->removeOne(film->id);
            *list << film->id;
        }
    return films;
}

void Turns::answer(Challenge &challenge, Player &player, std::vector<Answer> answers) {
    Quiz &quiz = challenge.quiz;
    const bool isCreator = quiz.createdBy == player.id;
    // Has to be reckoned before the answers are moved into the quiz below.
    const Score score(quiz, answers, _catalogue.scoreFormula());
    player.mastery[quiz.playlist] += score.stars;
    player.bestWeeklyScore = std::max(player.bestWeeklyScore, score.points);
    ++player.quizzes;
    Achievements::countQuiz(player, quiz, answers, score);

    (isCreator ? quiz.first : quiz.second) = std::move(answers);
    quiz.waitingSince = quiz.lastNotification = now();
    // The week in which the answer comes counts, not the one in which the quiz was created.
    Week &week = challenge.week(endOfWeek(now()));
    if (isCreator) {
        // The creator's part ends here, as there is no winner until the opponent has answered.
        // What is counted is a playlist sent.
        ++week.playlists[quiz.playlist][player.id];
        return;
    }
    // Needs the answers of both sides, so it comes after they are stored.
    Player &winner = *_state.player(winnerOf(quiz, player.id, _catalogue.scoreFormula()));
    ++week.wins[winner.id];
    Achievements::count(winner, "duel");
    // Pays only the one who has just answered; the creator gets theirs in getQuiz().
    pay(player, quiz, challenge.other(player.id));
}

void Turns::pay(Player &player, const Quiz &quiz, const QString &opponent) const {
    const bool isCreator = quiz.createdBy == player.id;
    const Score own(quiz, isCreator ? quiz.first : quiz.second, _catalogue.scoreFormula());
    const Score other(quiz, isCreator ? quiz.second : quiz.first, _catalogue.scoreFormula());
    // A winner gets 3 coins, or 6 against a friend. With equal points each side gets the smaller
    // sum, although the creator is counted as the winner.
    const int coins = (own.points > other.points ? COINS_FOR_WINNER : COINS_FOR_OTHER) *
                      (player.isFriendAtFacebook(*_state.player(opponent)) ? 2 : 1);
    player.cash += coins;
    Achievements::count(player, "moneyMaker", coins);
}

QJsonObject Turns::getQuiz(const Call &call) {
    Player &player = call.player();
    const QString opponentId = opponentMeantBy(call);
    Challenge *challenge = _state.challenge(player.id, opponentId);
    // One deletion is enough to close the challenge for both.
    if (challenge && !challenge->deletedBy.isEmpty())
        throw Refusal{Errors::PVP_DELETED};

    // Who has answered a quiz creates the next one.
    const bool isNew = !challenge || (challenge->quiz.isCompleted() && challenge->quiz.createdBy != player.id);
    // Asking again for a quiz that still waits for this player gives the same one, not a new one.
    if (!isNew && !challenge->quiz.isTurnOf(player.id))
        throw Refusal{Errors::NOT_USER_TURNS};
    if (isNew) {
        const Playlist *const playlist = _catalogue.playlist(call.text("playlistId"));
        // Checked before a challenge is begun, so that a refusal doesn't leave an empty one
        // behind.
        if (!playlist || !player.playlists.contains(playlist->id))
            throw Refusal{Errors::MISSING_GENRE};
        if (!challenge) {
            // Must come first, since it also makes sure that the opponent exists, which the lines
            // below rely on.
            checkRoomFor(player, opponentId);
            // Whoever sees a stranger's profile challenges them for popcorn.
            if (call.has("profile") && !player.isVip(now()) && !player.isFriendAtFacebook(*_state.player(opponentId)))
                player.powerups = std::max(0, player.powerups - 1);
            challenge = &begin(player.id, opponentId, call.has("random"));
        }
        create(*challenge, player.id, *playlist);
    }

    QJsonObject answer = _records.meeting(*challenge, player);
    answer["quiz"] = _records.quiz(challenge->quiz, player, opponentId, true);
    // If the opponent created the current quiz, the previous one was the player's own, and this is
    // where they learn its result.
    if (auto &previous = challenge->previous; previous && challenge->quiz.createdBy == opponentId) {
        // Sets the mark and returns its old value in one step, so fetching the same quiz again
        // pays nothing more.
        if (!std::exchange(previous->isCreatorPaid, true))
            pay(player, *previous, opponentId);
        answer["previousQuiz"] = _records.quiz(*previous, player, opponentId, true);
    }
    return answer;
}

QString Turns::opponentMeantBy(const Call &call) {
    // An id that is given outright goes before the other ways. If the call names nobody, a
    // stranger is drawn.
    if (call.has("opponentId"))
        return call.text("opponentId");
    if (call.has("dummyData"))
        return JsonReader(call.json("dummyData")).text("userId");
    if (call.has("inviteData")) {
        // Somebody who has yet to join. The platform knows nobody with such an id.
        const QString name = call.json("inviteData")["fbName"].toString();
        const auto known = std::ranges::find(_catalogue.facebookUsers, name, &Rival::fullName);
        const bool isKnown = known != _catalogue.facebookUsers.end();
        // A known Facebook user gets the id from the catalogue, so that the rest of the game
        // recognises them. For others a new id is made.
        Player &invited = _state.addPlayer(isKnown ? known->id : _state.newId() + "-invited");
        invited.firstName = isKnown ? known->firstName : name;
        invited.lastName = isKnown ? known->lastName : QString();
        invited.facebookId = isKnown ? _catalogue.facebookId(*known) : QString();
        return invited.id;
    }
    if (const Rival *rival = strangerTo(call.player()))
        return rival->id;
    throw Refusal{Errors::RANDOM_OPPONENT_FAILED};
}

const Rival *Turns::strangerTo(const Player &player) const {
    // A copy, because the catalogue's own list must stay whole and in its order.
    auto rivals = _catalogue.rivals;
    std::erase_if(rivals, [&](const Rival &rival) { return _state.challenge(player.id, rival.id); });
    if (rivals.empty())
        return nullptr;
    // A newcomer meets the weakest first, then one of a few who are hardly better, and so on.
    std::ranges::sort(rivals, {}, &Rival::skill);
    // With 0 or 1 quizzes only the weakest remaining rival is possible, with 6 one of the weakest
    // four. The rival is looked up again by id, since a pointer into the copy would not outlive
    // this method.
    return _catalogue.rival(rivals[Random::below(std::min(rivals.size(), size_t(1 + player.quizzes / 2)))].id);
}

void Turns::checkRoomFor(const Player &player, const QString &opponentId) const {
    const Player *const opponent = _state.player(opponentId);
    // Also keeps players from challenging themselves.
    if (!opponent || opponentId == player.id)
        throw Refusal{Errors::UNKNOWN_OPPONENT};
    const JsonReader limits = _catalogue.rules.object("version");
    const auto isFull = [&](const Player &one) {
        const int most = limits.int32(one.isVip(now()) ? "MAX_CHALLENGES_PREMIUM" : "MAX_CHALLENGES_FREE");
        // With a limit of 10, somebody who has 10 challenges can't get another.
        return _records.challengesOf(one).size() >= most;
    };
    if (isFull(player))
        throw Refusal{Errors::TOO_MANY_OPPONENTS};
    // Rivals have no limit, or they would run out for the others.
    if (!_catalogue.rival(opponentId) && isFull(*opponent))
        throw Refusal{Errors::OPPONENT_TOO_MANY_OPPONENTS};
}

QJsonObject Turns::finish(const Call &call) {
    Player &player = call.player();
    Challenge *const challenge = _state.challenge(player.id, call.text("opponentId"));
    // A result that comes once more finds no quiz that waits for it.
    if (!challenge || !challenge->quiz.isTurnOf(player.id))
        return {{"cash", player.cash}};
    // The answers are read and checked before answer() starts, so a refusal changes nothing.
    answer(*challenge, player, answersOf(call));
    // Comes after the answer, so the cash includes the coins just earned and the achievements
    // count this quiz.
    return {{"cash", player.cash}, {"newAchievements", _achievements.takeNew(player)}};
}

QJsonObject Turns::remove(const Call &call) {
    const QString player = call.player().id;
    if (Challenge *challenge = _state.challenge(player, call.text("opponentId"))) {
        challenge->deletedBy << player;
        // With a person the challenge stays until there are two entries, and getQuiz() refuses it
        // meanwhile. A rival won't delete anything, so there is nothing to wait for.
        if (challenge->deletedBy.size() == 2 || _catalogue.rival(challenge->other(player)))
            _state.challenges.erase(challenge->id);
    }
    return {};
}

QJsonObject Turns::statistics(const Call &call) const {
    const QString player = call.player().id, opponent = call.text("opponentId");
    const Challenge *const challenge = _state.challenge(player, opponent);
    if (!challenge)
        throw Refusal{Errors::UNKNOWN_OPPONENT};
    const auto &weeks = challenge->weeks;
    // The list runs from the oldest kept week to this one, so the weeks must be in order of time.
    // Each step takes the end of one week to get that of the next. Without any weeks it has one
    // entry, for the current week.
    const qint64 current = endOfWeek(now());
    QJsonArray history;
    // The game tells their dates by their places in the list, so weeks without a quiz are in it, too.
    for (qint64 end = weeks.empty() ? current : weeks.front().end; end <= current; end = endOfWeek(end)) {
        QJsonObject playlists;
        // The loop below works on copies of the entries, so a player who sent nothing gets a 0
        // there without a trace in the challenge.
        if (const auto week = std::ranges::find(weeks, end, &Week::end); week != weeks.end())
            for (auto [id, times] : week->playlists)
                if (const Playlist *const playlist = _catalogue.playlist(id))
                    playlists[id] =
                        QJsonObject{{"name", playlist->name}, {"user", times[player]}, {"opponent", times[opponent]}};
        history << QJsonObject{{"weekId", end},
                               {"playlistsPlayed", playlists},
                               {"userScore", challenge->wins(player, end)},
                               {"opponentScore", challenge->wins(opponent, end)}};
    }
    return {{"history", history}};
}

QJsonObject Turns::chatContext(const Player &player, const QString &opponent, qint64 createdAt) const {
    const Challenge *const challenge = _state.challenge(player.id, opponent);
    const Quiz *quiz = challenge ? &challenge->quiz : nullptr;
    // The creation time tells the two kept quizzes apart: any time but that of the current quiz
    // stands for the previous one. Without either the context is empty.
    if (quiz && quiz->createdAt != createdAt)
        quiz = challenge->previous ? &*challenge->previous : nullptr;
    return quiz ? _records.chatContext(*quiz, player) : QJsonObject();
}

} // namespace backend
