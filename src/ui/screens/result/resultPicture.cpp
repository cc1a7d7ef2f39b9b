/*
 * Joins a finished picture with a text for Facebook, one for Twitter and tags for both players,
 * all drawn from the same quiz.
 */
#include "ui/screens/result/resultPicture.h"

#include "logic/controller/SessionController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/photoTags.h"

ScreenshotData resultPicture(const QImage &picture, const QuizManager &quiz) {
    const Game &game = Game::instance();
    const ShareController &share = *game.shareController;
    const QString opponent = quiz.getOpponentName();
    const int userScore = quiz.getUserScore(), opponentScore = quiz.getOpponentScore();
    const bool userHasWon = userScore > opponentScore;
    const QString winner = userHasWon ? game.sessionController->getDisplayedName() : opponent;
    // Mind the order of the scores, which the compiler can't check: the Facebook text takes the
    // opponent's first, the Twitter text the user's.
    return {picture, share.getDescriptionForQuizResultScreenshotOnFacebook(winner, opponent, opponentScore, userScore),
            share.getDescriptionForQuizResultScreenshotOnTwitter(userHasWon, userScore, opponentScore, opponent),
            photoTags({quiz.getUserFuid(), quiz.getOpponentFuid()})};
}
