/*
 * Takes the player through the questions of a quiz. Once the play zone has appeared,
 * startQuestion() opens a question. answer() closes it and passes the chosen position to the quiz
 * controller, and showAnswers() then plays the Reveal. After that updateScreen() brings in the
 * next set of answers, or showRollingAnimation() starts the Ending. _isOpen is true only between
 * startQuestion() and the answer or departure, and calls about the running film are ignored
 * outside that time.
 */
#include "ui/screens/play/CoreGameDisplay.h"

#include "logic/controller/QuizController.h"
#include "logic/controller/TutorialController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/PvPStatus.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/screens/play/QuestionLook.h"
#include "ui/screens/play/TutorialOverlay.h"
#include "util/UIUtils.h"

// _area is declared first in the class, because the progress bar, the remove-two button and the
// hint are all built on its playZone.
CoreGameDisplay::CoreGameDisplay(std::shared_ptr<QuizManager> quiz, std::shared_ptr<GameIntro> intro, QString genreName)
    : _area(std::move(quiz), std::move(intro), std::move(genreName))
    , _removeTwo(_area.playZone, [this] { useRemoveTwo(); }) {
    scaleX = scaleY = UIUtils::scaleRatio();
    x = UIUtils::stageWidth() / 2.;
    y = UIUtils::stageHeight() / 2.;
    add(_area.coreGame);
    _area.coreGame->on("playZoneFinishedAppearing", [this] { onPlayZoneAppeared(); });
    // Nothing can be tapped until startQuestion() turns this on again.
    setTappable(*_area.coreGame, false);
    setTappable(*_area.coreGame->child("markerTop"), false); // a light that lies over the answers
    addAnswers();
    setUpRemoveTwo();
    // An indicator stays hidden until its question is started, or is restored as answered in
    // onPlayZoneAppeared().
    for (int i = 0; i < _area.quiz->getNumberQuestions(); ++i)
        indicator(i).visible = false;
}

const Question &CoreGameDisplay::question() const {
    return *_area.quiz->getCurrentQuestion();
}
const QuestionLook &CoreGameDisplay::look() const {
    return QuestionLook::of(question().type);
}
// Counts from 0, so the first question has the child "progress0".
Clip &CoreGameDisplay::indicator(int question) const {
    return *_area.playZone.child("progressBar")->child<Clip>("progress" + QByteArray::number(question));
}

// Reads the current question, so the quiz must have moved on before changeAnswers() calls this.
// The bar is only shown here; it starts to run in startQuestion().
void CoreGameDisplay::addAnswers() {
    _area.setupScores();
    _progressBar.show(look());
    _answers = SlidingMultipleChoices::make(question(), _area.quiz->hasOpponentPlayed());
    _answers->name = "slidingQuestions";
    for (AnswerButton *const button : _answers->answers())
        button->on(Event::CLICK, [this, button] { answer(*button); });
    _area.playZone.add(_answers);
}

void CoreGameDisplay::onPlayZoneAppeared() {
    // A quiz resumed at position 2 gets indicators 0 and 1 filled in here; startQuestion() shows
    // number 2.
    for (int i = 0; i < _area.quiz->getCurrentQuestionPosition(); ++i) { // answered before the quiz was interrupted
        const Question &earlier = _area.quiz->getQuestionAt(i);
        indicator(i).gotoAndStop(earlier.userAnswerPosition == earlier.answerPosition ? "right" : "wrong");
        indicator(i).visible = true;
    }
    _area.coreGame->child("vinyl")->visible = false;
    MobileUIUtils::addLeftCurtain(*_area.coreGame->child("curtainLeft"));
    MobileUIUtils::addRightCurtain(*_area.coreGame->child("curtainRight"));
    if (Game::instance().tutorialController->isFirstTimeUser())
        showTutorialOverlay();
    else
        startQuestion();
}

void CoreGameDisplay::showTutorialOverlay() {
    _area.spotlight.dim();
    const auto overlay = addNew<TutorialOverlay>();
    // The handler is kept by the overlay itself, so it holds a plain pointer: a shared one would
    // keep the overlay alive for good.
    overlay->on(Event::CLICK, [this, overlay = overlay.get()] {
        overlay->removeFromParent();
        // The question waits until the lights are back on, or the film would run in the dark.
        _area.spotlight.end([this] { startQuestion(); });
    });
}

// Reached from onPlayZoneAppeared(), from the tap on the tutorial overlay, and from QUESTION_READY
// for later questions.
void CoreGameDisplay::startQuestion() {
    _isOpen = true;
    setTappable(*_area.coreGame, true);
    indicator(_area.quiz->getCurrentQuestionPosition()).visible = true;
    setUpRemoveTwo();
    _progressBar.start();
    _area.quiz->playCurrentSample();
}

void CoreGameDisplay::setUpRemoveTwo() {
    // The second argument is true when answers have already been removed from this question, as
    // can be the case in a resumed quiz.
    _removeTwo.setUp(look(), !question().removedAnswers.empty());
}

void CoreGameDisplay::useRemoveTwo() {
    // The quiz goes first, so that burst() gets the question as it stands after the power-up.
    _area.quiz->usePowerUp();
    _answers->burst(question());
}

void CoreGameDisplay::showOpponentAnswerPosition() {
    _answers->showOpponentAnswer(PlayerPicture::of(*_area.quiz->getPvpStatus()));
}

void CoreGameDisplay::onVideoStopped() {
    // A film that stops after the answer must neither bring up the hint nor log the event.
    if (!_isOpen)
        return;
    Game::instance().quizController->pauseAndHidePlayer(_area.quiz->getCurrentQuestionPosition());
    _hint.show(look(), *_answers);
    Game::instance().trackerManager->logEvent(AnalyticsConstants::TUTORIAL_END_MOVIE_STARTED_EVENT);
}

void CoreGameDisplay::toggleCurrentSongUI(bool stop) {
    // Without the check, a resume after the answer would set the bar going again, which answer()
    // has stopped.
    if (_isOpen)
        stop ? _progressBar.stop() : _progressBar.resume();
}

void CoreGameDisplay::answer(AnswerButton &chosen) {
    // Closed before anything else happens, so that a second tap or a late word from the film
    // player finds no open question.
    _isOpen = false;
    setTappable(*_area.coreGame, false);
    _progressBar.stop();
    _hint.hide();
    _area.spotlight.dim();
    // reveal() gives back the buttons that are to stay bright, and each is lifted out of the
    // dimmed scene.
    const auto lit = _answers->reveal(chosen, PlayerPicture::ofUser(), PlayerPicture::of(*_area.quiz->getPvpStatus()));
    for (AnswerButton *const button : lit)
        _area.spotlight.lift(*button);
    Game::instance().quizController->onCurrentQuestionAnswered(chosen.position);
}

// Compares with the current question, so it must run before the quiz moves on. The controller goes
// to the next screen when the Reveal reports that it is done.
void CoreGameDisplay::showAnswers(int answerPosition) {
    const bool isRight = answerPosition == question().answerPosition;
    indicator(_area.quiz->getCurrentQuestionPosition()).gotoAndStop(isRight ? "right" : "wrong");
    _reveal = std::make_unique<Reveal>(_area, isRight, [] { Game::instance().quizController->onGoToNextScreen(); });
}

void CoreGameDisplay::onVideoPrepared() {
    // Outside a reveal nobody waits for the film, and the call is dropped.
    if (_reveal)
        _reveal->onVideoPrepared();
}

void CoreGameDisplay::endReveal(std::function<void()> then) {
    // The reveal goes before the lights come on, and only then does the next step run.
    _reveal.reset();
    _area.spotlight.end(std::move(then));
}

void CoreGameDisplay::updateScreen() {
    endReveal([this] { changeAnswers(); });
}

void CoreGameDisplay::changeAnswers() {
    // addAnswers() replaces _answers, so the old set is held here to slide out while the new one
    // waits unseen.
    const auto last = _answers;
    last->slideOut();
    addAnswers();
    _area.intro->child("background")->tint = look().ground;
    _answers->visible = false;
    // Only later sets need this; the first question is started by onPlayZoneAppeared().
    _answers->on("QUESTION_READY", [this] { startQuestion(); });
    last->on("QUESTIONS_ADDED", [this] {
        _answers->visible = true;
        _answers->slideIn();
    });
    last->on("QUESTIONS_REMOVED", [last = last.get()] { last->removeFromParent(); });
}

void CoreGameDisplay::showRollingAnimation() {
    endReveal([this] {
        _area.setupScores();
        // The number is taken now and kept for the log entry, which is written when the ending is
        // over.
        _ending = std::make_unique<Ending>(_area, [rightAnswers = _area.quiz->getNumberGoodAnswers()] {
            Game::instance().trackerManager->logEvent(AnalyticsConstants::SCORE_EVENT,
                                                      {{"goodAnswers", QString::number(rightAnswers)}});
            Game::instance().quizController->showResultScreen();
        });
    });
}

// Whatever comes next has the stage for itself, and the quiz stands still.
void CoreGameDisplay::departed() {
    _progressBar.stop();
    _hint.hide();
    _reveal.reset();
    // The flag is cleared before the song is stopped, so a toggleCurrentSongUI() that follows from
    // it does nothing.
    if (std::exchange(_isOpen, false))
        _area.quiz->toggleCurrentSong(true);
    // Once the ending has begun, the player is left as it is.
    if (!std::exchange(_ending, nullptr))
        Game::instance().quizController->pauseAndHidePlayer(_area.quiz->getCurrentQuestionPosition());
}
