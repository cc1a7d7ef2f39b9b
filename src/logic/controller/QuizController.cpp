/*
 * Runs the questions of a turn. Once the clips are loaded the quiz screen opens, an answer goes to
 * the session in `_game.quizManager`, and `onGoToNextScreen` moves on to the next question or the
 * closing animation. The other steps share that session: the methods that play or show it need one
 * to be there, while `refreshLoadingScreen`, `onChallengesReplaced` and `getQuizContextForChat`
 * also cope with none.
 */
#include "logic/controller/QuizController.h"

#include "logic/controller/PvPController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/quiz/QuizManager.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IQuizScreens.h"

QuizController::QuizController(Game &game)
    : AbstractController(game) {
    // Otherwise `getRequestedOpponentId` would still name the opponent of the player who has left.
    game.loggedOut.add([this] { dataOpponent = {}; });
}

const QuizController::Genres &QuizController::getAllGenres() const {
    return _game.getUser()->getGenres();
}

void QuizController::usePowerUp(const QStringList &suggestedGenres, const QString &analyticsEvent) {
    // When none could be taken, neither the server nor the analytics hear of it.
    if (!_game.shopController->takePowerUp())
        return;
    auto &tips = InterstitialManager::instance();
    suggestedGenres.isEmpty() ? tips.onRemoveTwo() : tips.onShuffle();
    _game.serverCallManager.usePowerUp(_game.getUserId(), suggestedGenres);
    if (!analyticsEvent.isEmpty())
        _game.trackerManager->logEvent(analyticsEvent);
}

int QuizController::getUserPowerUpsCount() const {
    return _game.getUser() ? _game.getUser()->powerups() : 0;
}

void QuizController::refreshLoadingScreen() const {
    if (const auto session = _game.quizManager) // which may make room for another one
        session->samples.refreshLoadingCount();
}

void QuizController::onAllSongsLoaded() {
    _game.trackerManager->stopTimedEvent(AnalyticsConstants::LOADING_QUIZ_EVENT);
    _game.quizScreens.showQuizScreen(_game.quizManager);
    _game.trackerManager->startTimedEvent(AnalyticsConstants::PLAY_QUIZ_EVENT);
}

void QuizController::prepareVideo(int position, Callback onReady) const {
    // Registered before the clip is asked for, so that it is in place when the clip becomes ready.
    // Without a callback, the one registered earlier stays.
    if (onReady)
        _game.videoManager->onVideoReady(std::move(onReady));
    _game.videoManager->prepareVideo(position);
}

void QuizController::prepareVideoFinished(Callback onFinished) const {
    _game.videoManager->onVideoStopped(std::move(onFinished));
}

void QuizController::pauseAndHidePlayer(int position) const {
    _game.videoManager->hidePlayer();
    _game.videoManager->pauseVideo(position);
}

void QuizController::onCurrentQuestionAnswered(int position) {
    QuizManager &session = *_game.quizManager;
    // A second tap on the same question ends here, so one question cannot be counted or shared
    // twice.
    if (session.getHasAnsweredCurrentQuestion())
        return;
    const Question &question = *session.getCurrentQuestion();
    if (session.onQuestionAnswered(position))
        _game.shareController->shareGuessSongWithOpenGraph(*question.getAnswerMovie(), session.getQuiz()->genreId,
                                                           session.getCurrentAnswerTime(), question.type);
    // The answers screen leads on to `onGoToNextScreen`. When the quiz is not on screen that step
    // is taken here, or the turn would stop at this question.
    if (_game.currentScreen.isQuizScreen())
        _game.quizScreens.showAnswersScreen(position);
    else
        onGoToNextScreen();
}

void QuizController::onGoToNextScreen() {
    const auto session = _game.quizManager;
    // The step comes before the check: it is the step past the last question that reaches the end.
    session->goToNextQuestion();
    if (!session->hasReachedEndQuiz())
        return _game.quizScreens.updateQuizScreen(session);
    session->updateState();
    _game.quizScreens.showRollingAnimation();
}

void QuizController::onChallengesReplaced() const {
    const auto &session = _game.quizManager;
    // Without a session, or without a challenge against its opponent, the session keeps the record
    // that it has.
    const auto challenge = session ? _game.pvpController->getPvpStatus(session->getOpponentId()) : nullptr;
    if (challenge)
        session->setPvpStatus(challenge);
}

void QuizController::showPreviousQuizScreen() {
    const auto session = _game.quizManager;
    _game.quizScreens.showResultScreen(session, session->newHighscore, session->isChatFiltered(), false);
    upload.onResultShown();
}

QJsonValue QuizController::getQuizContextForChat(const QString &createdAt) const {
    const auto session = _game.quizManager;
    // Compared as text, since the chat brings the time as a string: a quiz made at 1400000000 fits
    // "1400000000", while "1400000001" gives null.
    if (!session || QString::number(session->getQuiz()->createdAt) != createdAt)
        return {};
    return QJsonObject{{"quiz", QJsonObject{{"state", session->getQuiz()->currentState},
                                            {"playlistName", session->getQuiz()->genreName},
                                            {"senderScore", session->getUserScore()},
                                            {"opponentScore", session->getOpponentScore()}}}};
}

void QuizController::trackPlaybackSamples(const QJsonArray &samples) const {
    if (!samples.isEmpty())
        _game.serverCallManager.trackPlaybackSamples(samples);
}
