/*
 * Builds a quiz from JSON and derives whose turn it is from currentState together with who created
 * it. The state setters only change that string, so every turn query follows at once. Saved
 * answers carry createdAt, by which findSavedAnswers later picks out those of this quiz.
 */
#include "logic/records/Quiz.h"

#include "logic/Logger.h"
#include "logic/publicAddress.h"
#include "logic/records/quizSize.h"

#include <QJsonArray>

Quiz::Quiz(const JsonReader &json, const QString &userId)
    : createdBy(json.text("createdBy"))
    , createdAt(json.int64("createdAt"))
    , currentState(json.text("currentState"))
    , genreId(json.text("playlistId"))
    , genreName(json.text("playlistName"))
    , genrePicUrl(publicAddress(json.text("playlistPicUrl")))
    , genreLocales(json.texts("genreLocales"))
    , userXp(json.int32("userLevel"))
    , opponentXp(json.int32("opponentLevel"))
    , message(json.text("message"))
    , _isCreatedByUser(createdBy == userId) {
    // Stays empty without the key, so that no notification differs from one at time 0.
    if (json.has("lastNotification"))
        lastNotification = json.int64("lastNotification");
    if (json.has("interstitial"))
        interstitial.emplace(json.object("interstitial"), genreId, genreName);
    // The creator's answers come as the first user's, so the opponent is first when the player did
    // not create the quiz.
    for (const JsonReader &question : json.objects("questions"))
        questions.emplace_back(question, !_isCreatedByUser);
}

// Each question needs its four movies and an answerPosition from 0 to 3, else getAnswerMovie gives
// null.
bool Quiz::isPlayable() const {
    return questions.size() == QUESTIONS_OF_QUIZ && std::ranges::all_of(questions, [](const Question &question) {
               return question.movies.size() == ANSWERS_OF_QUESTION && question.getAnswerMovie();
           });
}

// For the player who did not create it, a completed quiz still counts as their turn;
// isAwaitingUser takes that case out.
bool Quiz::getIsUserTurn() const {
    return _isCreatedByUser ? currentState == STATE_INIT : getIsSecondTurn() || isQuizCompleted();
}

void Quiz::setCompletedState() {
    Logger::info("Quiz completed", genreName);
    currentState = STATE_COMPLETED;
}
void Quiz::setWaitingState() {
    Logger::info("Quiz waits for the opponent", genreName);
    currentState = STATE_SECOND_PLAYER_TURN;
}

QJsonObject Quiz::toSavedAnswer(const Question &question) const {
    QJsonObject answer = question.toUserResult();
    answer["createdAt"] = createdAt;
    return answer;
}

QJsonArray Quiz::findSavedAnswers(const QJsonArray &saved) const {
    QJsonArray own;
    for (const QJsonValue &answer : saved) {
        // Those of older versions of the game name no quiz.
        const JsonReader reader(answer);
        // Stops at one answer per question: with five questions, a sixth match is dropped.
        if (own.size() < qsizetype(questions.size()) &&
            (!reader.has("createdAt") || reader.int64("createdAt") == createdAt))
            own << answer;
    }
    return own;
}
