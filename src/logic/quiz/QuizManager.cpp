/*
 * Leads through a quiz question by question: playCurrentSample starts the clock,
 * onQuestionAnswered stops it, scores the answer and saves it, goToNextQuestion moves the position
 * on, and updateState marks the quiz as played. Scores gather in running totals, because each one
 * depends on the combo before it. After an interruption, resume puts the saved answers through the
 * same scoring to rebuild totals and position. A previous quiz is scored as a whole in the
 * constructor, with totals of its own.
 */
#include "logic/quiz/QuizManager.h"

#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/pictures/PictureManager.h"
#include "logic/records/MasteryManager.h"
#include "logic/records/quizSize.h"
#include "logic/screens/IQuizScreens.h"
#include "platform/data/Random.h"

#include <numeric>

namespace {

// The count of the answer clock times this gives the time of an answer, so it is known only in
// steps of 80.
constexpr int TIMER_TICK = 80; // milliseconds

} // namespace

QuizManager::QuizManager(Game &game, std::shared_ptr<Quiz> quiz, const std::shared_ptr<PvPStatus> &challenge,
                         std::shared_ptr<Quiz> previousQuiz)
    : samples(game)
    , _game(game)
    , _formula{GameConstants::instance().scoreVersion, GameConstants::instance().scoreParams}
    , _quiz(std::move(quiz))
    , _previousQuiz(std::move(previousQuiz))
    , _pvpStatus(challenge)
    , _answerClock(TIMER_TICK) {
    // The challenge and this class share one quiz object, so answers given here show in the
    // challenge as well.
    _pvpStatus->quiz = _quiz;
    _answerClock.ticked.add([this] { showOpponentAnswer(); });
    samples.loaded.add([this] {
        PictureManager::resetArtwork();
        loadPoster();
    });
    if (_previousQuiz)
        for (Question &question : _previousQuiz->questions)
            _previousTotals.add(question, _formula, true);
}

void QuizManager::Totals::add(Question &question, const ScoreFormula &formula, bool hasOpponentPlayed) {
    // The score takes the combo as it was before this question, and only then is the combo brought
    // up to date. In the other order an answer would count towards its own bonus. The same holds
    // for the opponent below.
    question.userScore = question.computeUserScore(userCombo, formula);
    userScore += question.userScore;
    userCombo = question.computeUserCombo(userCombo);
    if (!hasOpponentPlayed)
        return;
    question.opponentScore = question.computeOpponentScore(opponentCombo, formula);
    opponentScore += question.opponentScore;
    opponentCombo = question.computeOpponentCombo(opponentCombo);
}

QString QuizManager::getUserFuid() const {
    return _game.getUser()->facebookId;
}

void QuizManager::setPvpStatus(const std::shared_ptr<PvPStatus> &challenge) {
    _pvpStatus = challenge;
    const auto &known = challenge->quiz;
    // The quiz in play wins over that of the new record if the record has none, an older one, or
    // the same one still without the user's answers. Otherwise the record already includes the
    // result, and the flag keeps updateState from counting the win a second time.
    const bool isBehind = !known || known->createdAt < _quiz->createdAt ||
                          (known->createdAt == _quiz->createdAt && known->isAwaitingUser());
    if (isBehind)
        challenge->quiz = _quiz;
    else
        _areScoresUpdated = true; // with the new record
}

QString QuizManager::getQuizState() const {
    return _previousQuiz ? PREVIOUS_QUIZ_STATE : _quiz->hasOpponentPlayed() ? CURRENT_QUIZ_STATE : QUIZ_TO_SEND_STATE;
}

MasteryItem QuizManager::getUserMastery() const {
    return MasteryManager::getMasteryFromXp(shownQuiz().userXp);
}

MasteryItem QuizManager::getOpponentMastery() const {
    return MasteryManager::getMasteryFromXp(shownQuiz().opponentXp);
}

bool QuizManager::isChatFiltered() const {
    return _game.getUser()->chatFiltered && _pvpStatus->isRandomEncounter;
}

LoadingScreenData QuizManager::getLoadingScreenData() const {
    LoadingScreenData data(_pvpStatus);
    data.userMastery = getUserMastery();
    data.opponentMastery = getOpponentMastery();
    data.message = getCurrentMessage();
    data.resumeAtQuestionNb = _position;
    return data;
}

const Question *QuizManager::getCurrentQuestion() const {
    return hasReachedEndQuiz() ? nullptr : &_quiz->questions[_position];
}

void QuizManager::playCurrentSample() {
    _isCurrentQuestionAnswered = _isOpponentAnswerShown = false;
    _hasQuizStarted = true;
    _answerClock.reset();
    _answerClock.start();
    _game.videoManager->showPlayer();
    _game.videoManager->playVideo(_position);
}

void QuizManager::showOpponentAnswer() {
    const Question *const question = getCurrentQuestion();
    // Runs at each tick of the clock. For an opponent's time of 1000, tick 12 stands at 960 and is
    // too early, so the answer is shown at tick 13, at 1040.
    if (_isOpponentAnswerShown || !question || !hasOpponentPlayed() ||
        _answerClock.count() * TIMER_TICK < question->opponentAnswerTime)
        return;
    // Set even if the user does not want to see the answer, so that later ticks of this question
    // end at the check above.
    _isOpponentAnswerShown = true;
    if (_game.getUser()->opponentAnswerShown)
        _game.quizScreens.showOpponentAnswerPosition();
}

bool QuizManager::onQuestionAnswered(int position) {
    _isCurrentQuestionAnswered = true;
    _answerClock.stop();
    const int longest = _formula.version == 0 ? 10'000 : 20'000;
    // Rounds to the nearest 100 by whole-number division: 16 ticks are 1280, with 50 added 1330,
    // and so 1300. Longer times are cut to the limit of the formula's version.
    _answerTime = std::min((_answerClock.count() * TIMER_TICK + 50) / 100 * 100, longest);
    const bool isRight = answer(position, _answerTime);
    QJsonArray saved = _game.getUser()->getQuizProgressWith(getOpponentId());
    // Needs the answer already set in the question and the position not yet moved on. Saving after
    // each answer means that an interruption costs only the question that is open.
    saved << _quiz->toSavedAnswer(*getCurrentQuestion());
    _game.getUser()->setQuizProgressWith(getOpponentId(), saved);
    return isRight;
}

// Serves both live play and resume, so it neither saves the answer nor moves the position; the
// callers see to that.
bool QuizManager::answer(int position, int time) {
    Question &question = _quiz->questions[_position];
    const bool isRight = question.setUserAnswer(position, time);
    _totals.add(question, _formula, _quiz->hasOpponentPlayed());
    _nbGoodAnswers += isRight;
    return isRight;
}

void QuizManager::goToNextQuestion() {
    ++_position;
    loadPoster();
}

void QuizManager::loadPoster() const {
    if (const Question *const question = getCurrentQuestion())
        PictureManager::loadArtwork(*question->getAnswerMovie());
}

void QuizManager::toggleCurrentSong(bool stop) {
    // Stopping needs a running clock and going on needs a halted one, so a repeated call of the
    // same kind changes nothing.
    if (stop != _answerClock.isRunning())
        return;
    IVideoManager &player = *_game.videoManager;
    player.hidePlayer();
    if (stop) {
        _answerClock.stop();
        return player.pauseVideo(_position); // it must not come to its end unseen
    }
    _answerClock.start();
    player.showPlayer();
    // The clip is given the time on the clock, so that both go on from the same point.
    player.resumeVideo(_position, _answerClock.count() * TIMER_TICK);
}

void QuizManager::usePowerUp() {
    _game.quizController->usePowerUp({}, AnalyticsConstants::REMOVE_ANSWERS_EVENT);
    if (hasReachedEndQuiz())
        return;
    Question &question = _quiz->questions[_position];
    // All positions from 0 up, less the right one, are shuffled and the first two taken. This
    // relies on a question having at least three answers.
    std::vector<int> wrong(ANSWERS_OF_QUESTION);
    std::iota(wrong.begin(), wrong.end(), 0);
    std::erase(wrong, question.answerPosition);
    wrong = Random::shuffleArray(std::move(wrong));
    question.removedAnswers = {wrong[0], wrong[1]};

    GameUser &user = *_game.getUser();
    // The creation time and the position tie the removal to this very question;
    // restoreRemovedAnswers ignores it when either differs.
    user.removedAnswers[getOpponentId()] = QJsonObject{
        {"createdAt", _quiz->createdAt}, {"question", _position}, {"positions", QJsonArray{wrong[0], wrong[1]}}};
    user.storeLocally();
}

void QuizManager::restoreRemovedAnswers() {
    const JsonReader kept(_game.getUser()->removedAnswers.value(getOpponentId()));
    if (hasReachedEndQuiz() || kept.int64("createdAt") != _quiz->createdAt || kept.int32("question") != _position)
        return;
    const QJsonArray positions = kept.value("positions").toArray();
    for (const QJsonValue &position : positions)
        _quiz->questions[_position].removedAnswers.push_back(position.toInt());
}

int QuizManager::getPowerUpsCount() const {
    return _game.quizController->getUserPowerUpsCount();
}

void QuizManager::increaseUserMastery(int stars) {
    const int before = MasteryManager::getMasteryFromXp(_quiz->userXp).level;
    _quiz->userXp += stars;
    const int level = MasteryManager::getMasteryFromXp(_quiz->userXp).level;
    // Compared with the level before, so only stars that cross a threshold are shared, not every
    // right answer.
    if (level > before)
        _game.shareController->shareAdvancedInMasteryWithOpenGraph(_quiz->genreId, level);
}

int QuizManager::resume() {
    GameUser &user = *_game.getUser();
    const QJsonArray saved = user.getQuizProgressWith(getOpponentId()), answers = _quiz->findSavedAnswers(saved);
    // When not all saved answers fit this quiz, the reduced list is stored back, because
    // onQuestionAnswered appends to what is stored.
    if (answers.size() != saved.size())
        user.setQuizProgressWith(getOpponentId(), answers);
    for (const QJsonValue &one : answers) {
        const JsonReader reader(one);
        answer(reader.int32("answerIndex"), reader.int32("answerTime"));
        // Follows the answer, so that the combo includes it. The stars are added directly and not
        // through increaseUserMastery, which would share levels again while old answers are
        // replayed.
        _quiz->userXp += MasteryManager::getStarsFromCombo(_totals.userCombo);
        ++_position;
    }
    // Only now does the position stand at the open question, with which the kept removal is
    // compared.
    restoreRemovedAnswers();
    if (hasReachedEndQuiz())
        updateState();
    return int(answers.size());
}

void QuizManager::updateState(bool shouldUpdateScores) {
    _hasQuizStarted = false;
    _quiz->setPlayed();
    // The exchange stands last, so the flag is set only when the scores are really updated, and a
    // second call then leaves them alone.
    if (shouldUpdateScores && _quiz->hasOpponentPlayed() && !std::exchange(_areScoresUpdated, true))
        _pvpStatus->updatePlayerAndOpponentScores(_totals.userScore > _totals.opponentScore);
}

QJsonArray QuizManager::getQuizResult() const {
    QJsonArray answers;
    for (const Question &question : _quiz->questions)
        answers << question.toUserResult();
    return answers;
}

std::vector<std::shared_ptr<const Movie>> QuizManager::getAllSamplesFromPrevAndCurrentQuiz() const {
    std::vector<std::shared_ptr<const Movie>> movies;
    // The previous quiz comes first, as it does on the screen, and is skipped when there is none.
    for (const auto &quiz : {_previousQuiz, _quiz})
        if (quiz)
            std::ranges::transform(quiz->questions, std::back_inserter(movies), &Question::getAnswerMovie);
    return movies;
}
