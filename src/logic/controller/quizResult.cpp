// From the first answer to the result.
#include "logic/controller/LocalRetentionController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/GameCenterManager.h"
#include "logic/QuizManager.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IQuizScreens.h"

// A second answer to the same question is ignored, so a double tap neither counts nor shares
// twice.
void QuizController::onCurrentQuestionAnswered(int position) {
    QuizManager &session = *_game.quizManager;
    if (session.getHasAnsweredCurrentQuestion())
        return;
    const Question &question = *session.getCurrentQuestion();
    if (session.onQuestionAnswered(position))
        _game.shareController->shareGuessSongWithOpenGraph(*question.getAnswerMovie(), session.getQuiz()->genreId,
                                                           session.getCurrentAnswerTime(), question.type);
    // Away from the quiz screen there is no place to show the answers, so the session moves on at
    // once.
    if (_game.currentScreen.isQuizScreen())
        _game.quizScreens.showAnswersScreen(position);
    else
        onGoToNextScreen();
}

// Moves on first and then asks for the end, so after the last question no further one is drawn.
// The state is updated before the animation starts.
void QuizController::onGoToNextScreen() {
    const auto session = _game.quizManager;
    session->goToNextQuestion();
    if (!session->hasReachedEndQuiz())
        return _game.quizScreens.updateQuizScreen(session);
    session->updateState();
    _game.quizScreens.showRollingAnimation();
}

bool QuizController::isChatFiltered() const {
    return _game.getUser()->chatFiltered && _game.quizManager->getPvpStatus()->isRandomEncounter;
}

// Closes the quiz: settles the high score, shows the result and sends it. `renderChallenge` also
// comes here when a quiz turns out to be already finished.
void QuizController::showResultScreen(bool waitForLoadingDone) {
    const auto session = _game.quizManager;
    GameUser &user = *_game.getUser();
    // Only a strictly higher score counts: with a best of 120, a score of 150 is kept as the pair
    // 120 and 150, while another 120 changes nothing. The pair stays in the session for
    // `showPreviousQuizScreen`.
    if (const int oldScore = user.getBestWeeklyScore(), newScore = session->getUserScore(); newScore > oldScore) {
        session->newHighscore = std::make_shared<NewHighscore>(NewHighscore{oldScore, newScore});
        user.setBestWeeklyScore(newScore);
        GameCenterManager::instance().updateHighscore(newScore);
    }
    ++user.tutorialTurnCount;
    _game.trackerManager->stopTimedEvent(AnalyticsConstants::PLAY_QUIZ_EVENT);
    _game.quizScreens.showResultScreen(session, session->newHighscore, isChatFiltered(), waitForLoadingDone);
    sendQuizResult();
    _game.videoManager->cleanUp();
}

// Shows the result again without counting a turn, booking coins or sending anything.
void QuizController::showPreviousQuizScreen() {
    _game.quizScreens.showResultScreen(_game.quizManager, _game.quizManager->newHighscore, isChatFiltered(), false);
}

// The server books the same, and its balance comes with its next answer.
void QuizController::earnCoins() const {
    const QuizManager &session = *_game.quizManager;
    GameUser &user = *_game.getUser();
    // While the session has a previous quiz, the coins are booked for that one and not for the
    // current quiz.
    const Quiz &quiz = session.hasPreviousQuiz() ? *session.getPreviousQuiz() : *session.getQuiz();
    // The opponent and the creation time identify the quiz, so that reaching this point again for
    // the same quiz does not pay twice.
    if (user.earnOnce(session.getOpponentId(), quiz.createdAt))
        user.setCash(user.cash() + session.getEarnedCoins());
}

void QuizController::sendQuizResult() {
    const QuizManager &session = *_game.quizManager;
    const PvPStatus &challenge = *session.getPvpStatus();
    // Until the opponent has played, no coins are booked here. `onQuizReceived` books them when a
    // quiz comes back as the previous one.
    if (session.hasOpponentPlayed())
        earnCoins();
    // The player may not have this genre, in which case there is nowhere to note the experience.
    if (const auto playlist = _game.getUser()->getGenreById(session.getQuiz()->genreId))
        playlist->user_xp = session.getQuiz()->userXp;
    if (challenge.isFirstChallenge())
        _game.localRetentionController->cancelRetention();

    QJsonObject result{
        {"userId", _game.getUserId()}, {"opponentId", session.getOpponentId()}, {"answers", session.getQuizResult()}};
    // A challenge without an id is sent with the opponent's id alone.
    if (!challenge.pvpId.isEmpty())
        result["pvpId"] = challenge.pvpId;
    // Needs the ids of both players, and is sent as text, not as a boolean.
    if (!session.getUserFuid().isEmpty() && !session.getOpponentFuid().isEmpty())
        result["publishOGWin"] = "true";
    // The field is emptied as it is handed over, so the invited friend goes with this result only
    // and not with the next challenge.
    upload.start(result, std::exchange(_fbInvitableFriend, {}));
}

// Gives an empty object while there is no quiz, so it can be asked for at any time.
QJsonObject QuizController::getQuizContextForChat() const {
    if (!_game.quizManager)
        return {};
    const QuizManager &session = *_game.quizManager;
    return {{"quiz", QJsonObject{{"state", session.getQuiz()->currentState},
                                 {"playlistName", session.getQuiz()->genreName},
                                 {"senderScore", session.getUserScore()},
                                 {"opponentScore", session.getOpponentScore()}}}};
}
