/*
 * Leads from the loading scene to the questions. Events of the intro clip and reports of loaded
 * films come in independently, and countDownWhenReady() brings them together. After the countdown
 * showPlayScreen() puts the questions on the stage, and the intro stays as their ground.
 */
#include "ui/screens/play/PlayQuizScreen.h"

#include "clips/Clips.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/TutorialController.h"
#include "logic/Game.h"
#include "logic/records/LoadingScreenData.h"
#include "logic/records/quizSize.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/MobileUIUtils.h"
#include "ui/screens/play/OpponentMessage.h"
#include "util/UIUtils.h"

PlayQuizScreen::PlayQuizScreen(bool isQuizDataReady)
    : _isQuizDataReady(isQuizDataReady)
    , _intro(Clips::make<GameIntro>("GameIntro"))
    , _loading(_intro) {
    MobileUIUtils::addLeftCurtain(*_intro->child("curtainLeft"));
    MobileUIUtils::addRightCurtain(*_intro->child("curtainRight"));
    _intro->on("ANIMATION_READY", [this] { onIntroReady(); });
    _intro->on("LOADING_SONGS_ADDED", [this] {
        // Films may have been counted before the wheel was there, so it is brought up to date.
        _loading.updateLoadingCount(_loadingCount);
        _havePlayersMet = true;
        countDownWhenReady();
    });
    _intro->on("QuizReady", [this] { onQuizReady(); });
    // showPlayScreen() must have run by then, as it makes _questions.
    _intro->on("ON_GAME_INTRO_OUT", [this] { _questions->slideUp(); });
    add(_intro);
}

void PlayQuizScreen::updateLoadingScreenQuizData(const LoadingScreenData &data) {
    _loading.setDisplayData(data);
    _resumeAtQuestionNb = data.resumeAtQuestionNb;
    if (!data.message.isEmpty() && !_message)
        _message = _intro->addNew<OpponentMessage>(*_intro->child("friendsPanel"), data.message);
}

void PlayQuizScreen::onIntroReady() {
    // The scene is asked first, even when the quiz data is missing, because the call also notes
    // that the scene is complete.
    if (_loading.willDisplayPreviousScreen() || !_isQuizDataReady)
        return;
    _loadingCount = 0;
    Game::instance().quizController->refreshLoadingScreen();
}

void PlayQuizScreen::updateLoadingCount() {
    // The count goes up even while a result screen is waiting, but then no film is prepared.
    if (_loading.updateLoadingCount(++_loadingCount) && _loadingCount >= QUESTIONS_OF_QUIZ)
        Game::instance().quizController->prepareVideo(_resumeAtQuestionNb,
                                                      _context.guard([this] { onVideoPrepared(); }));
}

// The films have come already; the player still sees them counted.
void PlayQuizScreen::displayFakeLoadingAnimation() {
    constexpr double FAKE_ANIMATION_DELAY = 200;
    _loadingCount = 0;
    // The calls come 200 milliseconds apart, the third after 600, and go the same way as real
    // films.
    for (int i = 1; i <= QUESTIONS_OF_QUIZ; ++i)
        _context.after(i * FAKE_ANIMATION_DELAY, [this] { updateLoadingCount(); });
}

// The film player tells it of each film of the quiz.
void PlayQuizScreen::onVideoPrepared() {
    // Until the questions exist, a prepared film only counts towards the countdown; later ones
    // concern the reveal.
    if (_questions)
        return _questions->onVideoPrepared();
    _isVideoPrepared = true;
    countDownWhenReady();
}

// However quickly the films come, the players see each other first.
void PlayQuizScreen::countDownWhenReady() {
    // Called from both sides, and whichever comes last gets through. The flag is set only when
    // both conditions hold, and then keeps the countdown from starting twice.
    if (!_havePlayersMet || !_isVideoPrepared || std::exchange(_isLoadingCountPlaying, true))
        return;
    _loading.startLoadingCount();
    if (_message)
        _message->moveAbove();
}

void PlayQuizScreen::showPlayScreen(const std::shared_ptr<QuizManager> &quiz) {
    _questions = addNew<CoreGameDisplay>(quiz, _intro, _loading.genreName());
    // Only the tutorial listens for the end of a film, to give its hint.
    if (Game::instance().tutorialController->isInTutorialMode())
        Game::instance().quizController->prepareVideoFinished(_context.guard([this] { _questions->onVideoStopped(); }));
}

void PlayQuizScreen::onQuizReady() {
    _loading.startLoadingEndAnimation();
    if (_message)
        _message->removeFromParent();
}

void PlayQuizScreen::freezeScreen() {
    _intro->stop();
    for (const auto *panel : {"userPanel", "friendsPanel"})
        _intro->child(panel)->visible = false;
    const auto prompt = Clips::make("ClickToStartButton");
    prompt->y = 425;
    fill(*prompt, {{"textfield", "TAP_ANYWHERE_BTN"}});
    lineUp({prompt->child("textfield"), prompt->child("arrow")}, 20, 0);
    _intro->add(prompt);
    // Invisible, but it covers the stage, so that a tap anywhere hits something in this screen.
    addNew<Shape>()->draw(rectangle({0, 0, double(UIUtils::stageWidth()), double(UIUtils::stageHeight())}),
                          Qt::transparent);
    on(Event::CLICK, [] { Game::instance().quizController->startNewQuiz(); });
}
