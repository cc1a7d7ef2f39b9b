/*
 * Builds a question from JSON, takes the player's answer and scores both sides. Score and combo
 * are computed separately from the same number: the caller passes the count of right answers
 * before this question to both, and hands the new combo on to the next question. The methods
 * return their results and leave userScore and opponentScore to the caller.
 */
#include "logic/records/Question.h"

#include "logic/Logger.h"

namespace {

int computePoint(int time, int combo, const ScoreFormula &formula) {
    const int points = formula.points(time, combo);
    Logger::info("computePoint", QString("%1 (time %2, combo %3)").arg(points).arg(time).arg(combo));
    return points;
}

} // namespace

Question::Question(const JsonReader &json, bool opponentIsFirstUser)
    : type(json.text("type"))
    , answerPosition(json.int32("answerIndex")) {
    if (!json.has("type")) {
        Logger::warn("No type has been found for this question", "Setting the type to title");
        type = "Title";
    }
    if (!json.has("answerIndex"))
        Logger::error("No answer index has been found");
    if (!json.has("data"))
        Logger::error("No movies have been found for this question");
    for (const JsonReader &movie : json.objects("data"))
        movies.push_back(std::make_shared<Movie>(movie));

    // A single answer is the opponent's: the player's own are not asked for before both have played.
    const JsonReader first = json.object("firstUserAnswer"), second = json.object("secondUserAnswer");
    // Even where the player is the first user, a lone firstUserAnswer makes this false, so that it
    // is read as the opponent's.
    const bool userIsFirst = !opponentIsFirstUser && json.has("secondUserAnswer");
    const JsonReader &user = userIsFirst ? first : second, &opponent = userIsFirst ? second : first;
    user.update(userAnswerTime, "answerTime");
    user.update(userAnswerPosition, "answerIndex");
    opponent.update(opponentAnswerTime, "answerTime");
    opponent.update(opponentAnswerPosition, "answerIndex");
}

// Quiz::isPlayable relies on the null to turn down a question whose answerPosition lies outside
// movies.
std::shared_ptr<const Movie> Question::getAnswerMovie() const {
    if (answerPosition >= 0 && answerPosition < int(movies.size()))
        return movies[answerPosition];
    Logger::error("Cannot get the right Song",
                  QString("answerPosition is out of range (%1/%2)").arg(answerPosition).arg(movies.size()));
    return nullptr;
}

// Keeps wrong answers too, because computeUserScore, computeUserCombo and toUserResult work later
// from the stored position and time.
bool Question::setUserAnswer(int position, int time) {
    userAnswerPosition = position;
    userAnswerTime = time;
    return position == answerPosition;
}

// The formula is asked only for a right answer; a wrong one gives 0 whatever its time or combo.
int Question::computeUserScore(int combo, const ScoreFormula &formula) const {
    return userAnswerPosition == answerPosition ? computePoint(userAnswerTime, combo, formula) : 0;
}
int Question::computeOpponentScore(int combo, const ScoreFormula &formula) const {
    return opponentAnswerPosition == answerPosition ? computePoint(opponentAnswerTime, combo, formula) : 0;
}
// A right answer after 2 in a row gives 3; a wrong one sets the row back to 0.
int Question::computeUserCombo(int combo) const {
    return userAnswerPosition == answerPosition ? combo + 1 : 0;
}
int Question::computeOpponentCombo(int combo) const {
    return opponentAnswerPosition == answerPosition ? combo + 1 : 0;
}

// One removed answer is enough for usedPowerUp; how many were removed is not told.
QJsonObject Question::toUserResult() const {
    return {
        {"answerTime", userAnswerTime}, {"answerIndex", userAnswerPosition}, {"usedPowerUp", !removedAnswers.empty()}};
}
