/*
 * Closes a finished turn: it updates the best weekly score, opens the result screen and builds the
 * JSON that the upload takes over. Both methods read the session in `_game.quizManager`, which
 * therefore has to be set before `show` is called.
 */
#include "logic/quiz/TurnResult.h"

#include "logic/controller/LocalRetentionController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/GameCenterManager.h"
#include "logic/quiz/QuizManager.h"
#include "logic/screens/IQuizScreens.h"

void TurnResult::show(bool waitForLoadingDone) {
    const auto session = _game.quizManager;
    GameUser &user = *_game.getUser();
    // Only a higher score counts: after a best of 300, 450 is stored and shown as a new highscore,
    // while another 300 leaves `newHighscore` as it is.
    if (const int oldScore = user.getBestWeeklyScore(), newScore = session->getUserScore(); newScore > oldScore) {
        session->newHighscore = std::make_shared<NewHighscore>(NewHighscore{oldScore, newScore});
        user.setBestWeeklyScore(newScore);
        GameCenterManager::instance().updateHighscore(newScore);
    }
    ++user.tutorialTurnCount;
    user.storeLocally();
    _game.trackerManager->stopTimedEvent(AnalyticsConstants::PLAY_QUIZ_EVENT);
    _game.quizScreens.showResultScreen(session, session->newHighscore, session->isChatFiltered(), waitForLoadingDone);
    send();
    _game.videoManager->cleanUp();
}

void TurnResult::send() {
    const QuizManager &session = *_game.quizManager;
    const PvPStatus &challenge = *session.getPvpStatus();
    if (const auto playlist = _game.getUser()->getGenreById(session.getQuiz()->genreId))
        playlist->user_xp = session.getQuiz()->userXp;
    if (challenge.isFirstChallenge())
        _game.localRetentionController->cancelRetention();

    QJsonObject result{{"userId", _game.getUserId()},
                       {"opponentId", session.getOpponentId()},
                       {"answers", session.getQuizResult()},
                       {"createdAt", session.getQuiz()->createdAt},
                       {"score", session.getUserScore()}};
    // Before the opponent has played there is no winner, so both fields stay out. A draw such as
    // 400 to 400 sends `hasWon` as false.
    if (session.hasOpponentPlayed()) {
        result["hasWon"] = session.getUserScore() > session.getOpponentScore();
        result["coins"] = session.getEarnedCoins();
    }
    if (!challenge.pvpId.isEmpty())
        result["pvpId"] = challenge.pvpId;
    if (!session.getUserFuid().isEmpty() && !session.getOpponentFuid().isEmpty())
        result["publishOGWin"] = "true";
    QuizController &turn = *_game.quizController;
    // The exchange empties `invitedFriend` as it hands the friend over, so the next turn doesn't
    // wait for this invitation.
    turn.upload.start(result, session.getArrival(), std::exchange(turn.invitedFriend, {}));
}
