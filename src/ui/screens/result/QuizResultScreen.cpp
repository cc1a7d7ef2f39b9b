/*
 * Leads the player from the result card to whatever comes next. The constructor fills the card;
 * without a previous quiz the movies start at once, otherwise they wait for a tap on the overlay
 * and for the opponent's message, if there is one. When the movies have come in, a new high score
 * is celebrated, and then showActions() builds the bar below. From there next() branches: a quiz
 * both have played goes on to the rewards and the next turn, one still waiting for the opponent
 * goes through the nudge to other challenges. Delays and tweens run on _turn.
 */
#include "ui/screens/result/QuizResultScreen.h"

#include "clips/Clips.h"
#include "clips/GameOutro.h"
#include "logic/controller/AchievementController.h"
#include "logic/controller/InterstitialController.h"
#include "logic/controller/MultiBarController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ScreenshotController.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/quiz/QuizManager.h"
#include "logic/sounds/SoundManager.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/notifications/NewHighScoreNotification.h"
#include "ui/onTap.h"
#include "ui/screens/result/EndingChatBox.h"
#include "ui/screens/result/FacebookNudge.h"
#include "ui/screens/result/GameResultAccordion.h"
#include "ui/screens/result/NextChallengeDisplay.h"
#include "ui/screens/result/QuizOutcome.h"
#include "ui/screens/result/ResultBar.h"
#include "ui/screens/result/resultPicture.h"
#include "ui/screens/result/RewardShow.h"
#include "ui/takeScreenshot.h"
#include "ui/widgets/BubbleSpeach.h"
#include "ui/writeName.h"
#include "util/Tween.h"
#include "util/UIUtils.h"

namespace {

constexpr auto TIMED_EVENT = AnalyticsConstants::OPENED_QUIZ_RESULT_SCREEN_EVENT;
constexpr int ACTIONS_FRAME = 6; // of the outro, where the card rests

} // namespace

QuizResultScreen::QuizResultScreen(std::shared_ptr<QuizManager> quiz, std::shared_ptr<const NewHighscore> newHighscore)
    : _quiz(std::move(quiz))
    , _newHighscore(std::move(newHighscore))
    , _outro(Clips::make<GameOutro>("GameOutro"))
    , _card(Clips::make("GameResult")) {
    MobileUIUtils::addCurtainBackground(*this);
    _outro->x = UIUtils::stageWidth() / 2.;
    _outro->y = UIUtils::stageHeight() / 2.;
    _outro->scaleX = _outro->scaleY = UIUtils::scaleRatio();
    _outro->userHasWon = QuizOutcome::of(*_quiz).hasWon;
    _outro->friendIsFB = _quiz->getPvpStatus()->isFbFriend;
    _outro->child("gameResult")->add(_card);
    // It stays hidden until ResultBar shows it, because next() uses _bar, which is null before
    // showActions().
    _outro->child("nextButton")->visible = false;
    // One button serves two phases: once next() has made _rewards, a tap goes there and no longer
    // to next().
    onTap(*_outro, "nextButton", [this] { _rewards ? _rewards->tapButton() : next(); });
    add(_outro);
    fillCard();
    Game::instance().trackerManager->startTimedEvent(TIMED_EVENT);
    constexpr int PERIOD = 5; // turns
    // True for counts of 0, 5, 10 and so on, so progress is also reported while the count is still
    // 0.
    if (InterstitialManager::instance().getHistory().int32("count") % PERIOD == 0)
        Game::instance().achievementController->reportProgress();
}

// Defined here, where the includes complete the types that the header only declares; a unique_ptr
// cannot destroy an incomplete type.
QuizResultScreen::~QuizResultScreen() = default;

void QuizResultScreen::fillCard() {
    _card->child("cameraButton")->visible = false;
    onTap(*_card, "cameraButton", [this] { takePicture(); });
    if (_quiz->hasPreviousQuiz()) {
        _scores.initForPreviousQuizState(*_card, _quiz->getPreviousQuiz()->genreName, [this] { openPreviousQuiz(); });
    } else {
        const QString &playlist = _quiz->getQuiz()->genreName;
        _quiz->hasOpponentPlayed() ? _scores.initForCurrentQuizState(*_card, playlist)
                                   : _scores.initForOpponentWaitingState(*_card, playlist);
        showMovies();
    }
    // Has to follow the branch: only once the waiting state is set does this leave the notice in
    // the opponent's field alone instead of writing a 0 over it. The count begun by showMovies()
    // starts a second later, so the zeros written here do not disturb it.
    _scores.setupFriendAndUserScoresOnGameResult(*_quiz, *_card);
}

void QuizResultScreen::openPreviousQuiz() {
    _scores.onPreviousOverlayClicked(*_card);
    // Without a message there is no bubble whose callback could start the movies, so they start
    // here.
    const QString message = _quiz->getCurrentMessage();
    if (message.isEmpty())
        return showMovies();
    constexpr double LEFT = 212, WIDTH = 320; // of the title, between the short form of the message and the camera
    Text &title = *_card->child<Text>("textfield");
    title.x = LEFT;
    title.setWidth(WIDTH);
    writeName(*_card, "textfield", _quiz->getPreviousQuiz()->genreName);
    // Taking the overlay away has just made the title visible, so it is hidden again until the
    // bubble's callback brings it back.
    title.visible = false;
    _message = std::make_shared<BubbleSpeach>(message, [this] {
        _card->child("textfield")->visible = true;
        showMovies();
    });
    _message->x = 8;
    _message->y = -65; // it slides down to the opponent's picture
    _card->add(_message);
}

void QuizResultScreen::showMovies() {
    Node &container = *_card->child("container");
    // Clears the overlay's place too, since both the overlay and the movies live in this
    // container.
    container.removeChildren();
    const auto movies = container.addNew<GameResultAccordion>(_turn, *_quiz);
    // The card takes no taps until the movies have come in; the same callback then leads on to the
    // high score and the buttons.
    setTappable(*_card, false);
    movies->initAnimationDone.onSuccess(_turn.guard([this] {
        setTappable(*_card, true);
        celebrateHighScore();
    }));
    countScores();
}

// Runs beside the movies, not after them: a second of rest, then 2.5 seconds of counting. The
// opponent's score is left out while they have not played, which keeps the notice in that field.
void QuizResultScreen::countScores() {
    constexpr double DELAY = 1000, DURATION = 2500; // milliseconds
    std::vector<std::pair<const char *, int>> scores{{"userScore", _quiz->getUserScore()}};
    if (_quiz->hasOpponentPlayed())
        scores.emplace_back("friendsScore", _quiz->getOpponentScore());
    _turn.after(DELAY, [this, scores] {
        Tween(_turn, DURATION, [this, scores](double progress) {
            // The cast cuts off fractions: a score of 7 shows 3 at half time, and 7 when progress
            // reaches 1.
            for (const auto &[field, score] : scores)
                write(*_card, field, QString::number(int(progress * score)));
        }).play();
    });
}

void QuizResultScreen::celebrateHighScore() {
    // Either way showActions() comes next, but with a new high score only when the notification
    // calls back.
    if (!_newHighscore)
        return showActions();
    addNew<NewHighScoreNotification>(*_newHighscore, _quiz->getQuiz()->genreName, _quiz->getUserFuid(),
                                     [this] { showActions(); });
    Game::instance().multiBarController->forceHighScorePanel();
    SoundManager::play(SoundBundler::SoundHighScore);
}

void QuizResultScreen::takePicture() {
    // _bar exists by now, since showActions() makes it and the camera button stays hidden until
    // then. The reference keeps hold of the same node, so what is hidden here is also what is
    // shown again below.
    Node &camera = *_card->child("cameraButton"), &bar = _bar->shown();
    camera.visible = bar.visible = false;
    takeScreenshot(*this, _turn.guard([this](const QImage &picture) {
        ScreenshotData data = resultPicture(picture, *_quiz);
        const QRectF card = _card->canvas();
        // The card's corners are mapped to the screen's coordinates, then rounded outwards so that
        // no edge is cut: 10.4 to 50.2 becomes 10 to 51.
        data.card = QRectF(_card->mapTo(this, card.topLeft()), _card->mapTo(this, card.bottomRight())).toAlignedRect();
        Game::instance().screenshotController->showScreenshotPublishOptions(data, "Quiz result");
    }));
    camera.visible = bar.visible = true; // under the flash
}

void QuizResultScreen::showActions() {
    // The outro goes to its resting frame first, because ResultBar places its bars by the outro's
    // button.
    _outro->gotoAndStop(ACTIONS_FRAME);
    _card->child("cameraButton")->visible = _quiz->hasOpponentPlayed();
    _bar = std::make_unique<ResultBar>(*this, _turn, _outro, _quiz, [this] { next(); });
}

void QuizResultScreen::next() {
    // Once the nudge has been made, further taps must not start it a second time.
    if (_nudge)
        return;
    if (_message)
        _message->removeFromParent();
    _bar->hideComment();
    Game &game = Game::instance();
    if (_quiz->hasOpponentPlayed()) {
        // Comes before RewardShow, which takes over the outro's button that the bar has been
        // hiding.
        _bar->giveWay();
        _rewards = std::make_unique<RewardShow>(_turn, *_outro, _quiz, [this] { startNextTurn(); });
        return game.trackerManager->stopTimedEvent(TIMED_EVENT);
    }
    game.trackerManager->logEvent(_bar->isOutrosButton() ? AnalyticsConstants::CLICK_FINISH_QUIZ_DONE_EVENT
                                                         : AnalyticsConstants::CLICK_FINISH_QUIZ_ARROW_EVENT);
    _nudge = std::make_unique<FacebookNudge>(this, _turn, _quiz->getPvpStatus(), [this] { showNextChallenge(); });
    _nudge->start();
}

void QuizResultScreen::startNextTurn() {
    // Only a quiz without a previous one still has its state to update here.
    if (!_quiz->hasPreviousQuiz())
        _quiz->updateState(true);
    _turn.close();
    Game::instance().interstitialController->startNextQuiz();
}

void QuizResultScreen::showNextChallenge() {
    Game &game = Game::instance();
    game.quizController->fbRequestCompleted();
    if (GameConstants::instance().isTrial)
        return game.sessionController->onNewInstall();
    // At most one of the two bars is there, and both are null when the outro's button stood alone
    // or a previous quiz was shown. The cleanup closes the turn only when the player has chosen.
    _nextChallenge =
        std::make_unique<NextChallengeDisplay>(_outro, _bar->chatBox, _bar->tutorialBar, [this] { _turn.close(); });
    _nextChallenge->show();
}
