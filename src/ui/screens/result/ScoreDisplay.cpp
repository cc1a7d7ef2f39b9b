/*
 * Fills in names, pictures, online marks and scores of both players, on the result card and on the
 * panels of the rewards. For the card, one of the three init methods comes first and the common
 * setup second, since the setup depends on the waiting flag. A previous quiz also gets an overlay,
 * which keeps title and scores out of sight until onPreviousOverlayClicked() removes it. The
 * panels need no such preparation.
 */
#include "ui/screens/result/ScoreDisplay.h"

#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "logic/Game.h"
#include "logic/quiz/QuizManager.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/writeName.h"

namespace {

// The mark has two frames: the first for online, the second for offline.
void showOnline(Clip &clip, const QByteArray &mark, bool isOnline) {
    clip.child<Clip>(mark)->gotoAndStop(isOnline ? 1 : 2);
}

// The mark's name is a parameter because the card holds both players in one clip and calls the
// opponent's "friendOnline", while a panel has a single "online".
void showOpponent(const QuizManager &quiz, Clip &clip, const QByteArray &onlineMark) {
    writeName(clip, "friendsName", quiz.getOpponentName());
    const PvPStatus &challenge = *quiz.getPvpStatus();
    PlayerPicture::of(challenge).showIn(*clip.child<Clip>("friendsPicture"));
    showOnline(clip, onlineMark, challenge.isOpponentOnline);
}

void showUser(Clip &clip) {
    fill(clip, {{"userName", "ME"}});
    PlayerPicture::ofUser().showIn(*clip.child<Clip>("userPicture"));
    showOnline(clip, "online", Game::instance().isCurrentUserOnline());
}

void showScore(Clip &panel, const QByteArray &field, int score, const MasteryItem &mastery) {
    write(panel, field, QString::number(score));
    panel.child(field)->visible = true;
    panel.child<MasteryMeter>("stars")->setLevelAndCompletion(mastery.level, mastery.completion);
    // The panel only displays, so it takes no taps.
    setTappable(panel, false);
}

} // namespace

void ScoreDisplay::initForOpponentWaitingState(Clip &gameResult, const QString &genreName) {
    // Makes the later setup skip the opponent's score, whose field holds the notice here.
    _isInWaitingState = true;
    writeName(gameResult, "textfield", genreName);
    Text &notice = *gameResult.child<Text>("friendsScore");
    // The format has to be in place before the text is written, and centring comes last because it
    // depends on the finished text.
    TextFormat format = notice.defaultFormat();
    format.font = "Sansation Bold";
    format.size = 25;
    format.color = "#1F7896";
    notice.setDefaultFormat(format);
    fill(gameResult, {{"friendsScore", "THEIR_TURN_LABEL"}});
    verticalCenterTextfield(notice);
}

void ScoreDisplay::initForCurrentQuizState(Clip &gameResult, const QString &genreName) {
    writeName(gameResult, "textfield", genreName);
}

void ScoreDisplay::initForPreviousQuizState(Clip &gameResult, const QString &genreName,
                                            std::function<void()> callback) {
    writeName(gameResult, "textfield", genreName);
    // Hidden so that the earlier result is not given away; the overlay carries the title itself in
    // the meantime.
    for (const char *part : {"textfield", "friendsScore", "userScore"})
        gameResult.child(part)->visible = false;
    _previousChallengeOverlay = Clips::make("PreviousChallengeOverlay");
    writeName(*_previousChallengeOverlay, "textfield", genreName);
    verticalCenterTextfield(*_previousChallengeOverlay->child<Text>("textfield")); // it has one line or two
    fill(*_previousChallengeOverlay,
         {{"previousTextfield", "PREVIOUS_CHALLENGE_LABEL"}, {"nextButton.textfield", "NEXT_BTN"}});
    // The callback is expected to reach onPreviousOverlayClicked(), as nothing here removes the
    // overlay or shows the fields again.
    onTap(*_previousChallengeOverlay, "nextButton", std::move(callback));
    gameResult.child("container")->add(_previousChallengeOverlay);
}

void ScoreDisplay::onPreviousOverlayClicked(Clip &gameResult) {
    // The member is emptied as the overlay is taken out, so a second call finds null and merely
    // shows the fields again.
    if (const auto overlay = std::exchange(_previousChallengeOverlay, nullptr))
        overlay->removeFromParent();
    for (const char *part : {"textfield", "friendsScore", "userScore"})
        gameResult.child(part)->visible = true;
}

void ScoreDisplay::setupFriendAndUserScoresOnGameResult(const QuizManager &quiz, Clip &gameResult) const {
    showOpponent(quiz, gameResult, "friendOnline");
    showUser(gameResult);
    // The count starts from these zeros. With a previous quiz they go into hidden fields and
    // appear once the overlay is gone.
    write(gameResult, "userScore", "0");
    if (!_isInWaitingState)
        write(gameResult, "friendsScore", "0");
}

// Unlike on the card, the final scores stand here at once, together with each player's mastery.
void ScoreDisplay::setupFriendsAndUserPanel(const QuizManager &quiz, Clip &friendsPanel, Clip &userPanel) const {
    showOpponent(quiz, friendsPanel, "online");
    showScore(friendsPanel, "friendsScore", quiz.getOpponentScore(), quiz.getOpponentMastery());
    showUser(userPanel);
    showScore(userPanel, "userScore", quiz.getUserScore(), quiz.getUserMastery());
}
