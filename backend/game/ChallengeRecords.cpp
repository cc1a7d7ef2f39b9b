/*
 * Builds the JSON in which a player sees his challenges, always from the side of the viewer who is
 * passed in. The list is made of challenge records, and each of these holds the record of its quiz
 * without questions. Players, playlists and films are looked up by id and used without a check, so
 * the ids in a challenge must exist in the state and the catalogue.
 */
#include "game/ChallengeRecords.h"

#include "game/Score.h"
#include "state/Time.h"

namespace backend {

QJsonArray ChallengeRecords::challengesOf(const Player &viewer) const {
    QJsonArray list;
    for (const auto &[id, one] : _state.challenges)
        if (one.has(viewer.id) && !one.deletedBy.contains(viewer.id))
            list << challenge(one, viewer);
    return list;
}

// The keys with a and b follow the sides of the challenge and are the same for both players; those
// with opponent, and the chat, depend on the viewer.
QJsonObject ChallengeRecords::challenge(const Challenge &challenge, const Player &viewer) const {
    const QString opponentId = challenge.other(viewer.id);
    const Player &opponent = *_state.player(opponentId);
    const Contact &contact = _state.contact(viewer.id, opponentId);
    // What the viewer has not sent he has received: 4 of 10 messages sent leave 6.
    const qint64 sent = std::ranges::count(contact.messages, viewer.id, &Message::from);
    const qint64 week = endOfWeek(now());

    QJsonObject record{
        {"pvpId", challenge.id},
        {"aId", challenge.a},
        {"bId", challenge.b},
        {"quiz", quiz(challenge.quiz, viewer, opponentId, false)},
        {"opponentName", opponent.shortName()},
        {"opponentFuid", opponent.facebookId},
        {"opponentPictureUrl", opponent.pictureUrl},
        {"opponentVastoId", opponentId},
        {"opponentOnline", opponent.isOnline(now())},
        {"isRandomEncounter", challenge.isRandom},
        {"isFbFriend", viewer.isFriendAtFacebook(opponent)},
        {"chat", QJsonObject{{"chatStatus", _chat.permission(viewer, opponentId)},
                             {"count", contact.unreadBy(viewer.id)},
                             {"messagesSentCount", sent},
                             {"messagesReceivedCount", qint64(contact.messages.size()) - sent}}},
    };
    // The previous week is the one that PlayerData::beginWeek has stored in the viewer, so that
    // must run before this record is built.
    for (const auto &[side, player] : {std::pair("a", challenge.a), std::pair("b", challenge.b)}) {
        record[side + QString("WeeklyScore")] = challenge.wins(player, week);
        record[side + QString("PreviousWeeklyScore")] = challenge.wins(player, viewer.previousWeek);
        record[side + QString("GlobalScore")] = challenge.wins(player);
    }
    // If both have given up, the one who did so first is named.
    if (!challenge.deletedBy.isEmpty())
        record["deleterId"] = challenge.deletedBy.first();
    // Without a completed quiz the key is left out, which differs from false for a quiz that the
    // viewer has not won.
    if (const Quiz *last = challenge.lastCompleted())
        record["hasWonPreviousQuiz"] =
            winnerOf(*last, challenge.other(last->createdBy), _catalogue.scoreFormula()) == viewer.id;
    return record;
}

QJsonObject ChallengeRecords::meeting(const Challenge &challenge, const Player &viewer) const {
    const Player &opponent = *_state.player(challenge.other(viewer.id));
    return {{"pvpId", challenge.id},
            {"opponentId", opponent.id},
            {"opponentName", opponent.shortName()},
            {"opponentFuid", opponent.facebookId},
            {"opponentVastoId", opponent.id},
            {"opponentOnline", opponent.isOnline(now())},
            {"isRandomEncounter", challenge.isRandom},
            {"chatStatus", _chat.permission(viewer, opponent.id)}};
}

// The levels are those of the quiz's playlist, for the viewer and for the opponent, whoever
// created the quiz.
QJsonObject ChallengeRecords::quiz(const Quiz &quiz, const Player &viewer, const QString &opponent,
                                   bool withQuestions) const {
    const Playlist &playlist = *_catalogue.playlist(quiz.playlist);
    QJsonObject record{
        {"createdAt", quiz.createdAt},
        {"createdBy", quiz.createdBy},
        {"currentState", quiz.state()},
        {"playlistId", playlist.id},
        {"playlistName", playlist.name},
        {"playlistPicUrl", _films.cover(playlist)},
        {"userLevel", viewer.masteryOf(playlist.id)},
        {"opponentLevel", _state.player(opponent)->masteryOf(playlist.id)},
    };
    if (quiz.lastNotification)
        record["lastNotification"] = quiz.lastNotification;
    if (withQuestions)
        record["questions"] = questions(quiz);
    return record;
}

// The first answers belong to the creator of the quiz, the second to the other player. If they
// scored 300 and 200 and the other one writes, senderScore is 200 and opponentScore 300.
QJsonObject ChallengeRecords::chatContext(const Quiz &quiz, const Player &writer) const {
    const ScoreFormula formula = _catalogue.scoreFormula();
    const int first = Score(quiz, quiz.first, formula).points, second = Score(quiz, quiz.second, formula).points;
    const bool isCreator = quiz.createdBy == writer.id;
    return {{"quiz", QJsonObject{{"state", quiz.state()},
                                 {"playlistName", _catalogue.playlist(quiz.playlist)->name},
                                 {"senderScore", isCreator ? first : second},
                                 {"opponentScore", isCreator ? second : first}}}};
}

QJsonArray ChallengeRecords::questions(const Quiz &quiz) const {
    QJsonArray records;
    for (size_t i = 0; i < quiz.questions.size(); ++i) {
        const Question &question = quiz.questions[i];
        QJsonArray films;
        for (const QString &film : question.films)
            films << _films.film(*_catalogue.film(film));
        QJsonObject record{{"type", question.type}, {"answerIndex", question.answerIndex}, {"data", films}};
        // A side without answers gets no key at all. Once a side has answers, there must be one
        // for each question, as they are read by the same index.
        if (!quiz.first.empty())
            record["firstUserAnswer"] = saved::write(quiz.first[i]);
        if (!quiz.second.empty())
            record["secondUserAnswer"] = saved::write(quiz.second[i]);
        records << record;
    }
    return records;
}

} // namespace backend
