/*
 * Drives a quiz from loading to its questions. One PlayQuizScreen serves both phases:
 * showQuizLoadingScreen() creates it and showQuizScreen() hands it the quiz, so loading has to
 * come first. Loading updates reach the screen through forward(), while those for the questions go
 * through tell() to the CoreGameDisplay inside it.
 */
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/play/PlayQuizScreen.h"

namespace {

// Only while the questions show.
template <class... Args>
void tell(const std::shared_ptr<PlayQuizScreen> &screen, void (CoreGameDisplay::*operation)(Args...), Args... args) {
    // There may be no quiz screen, or one whose questions() is still null; the call is then
    // dropped. Args is deduced from the operation and from the values, so both must agree exactly:
    // an int position needs an operation that takes int.
    if (screen && screen->questions())
        (screen->questions()->*operation)(args...);
}

} // namespace

void ScreenManager::showQuizLoadingScreen(bool isQuizDataReady) {
    emptyPreviousScreens();
    replaceScreen<PlayQuizScreen>(isQuizDataReady);
}
void ScreenManager::updateLoadingScreenQuizData(const LoadingScreenData &data) {
    forward(&PlayQuizScreen::updateLoadingScreenQuizData, data);
}
void ScreenManager::freezeQuizLoadingScreen() {
    forward(&PlayQuizScreen::freezeScreen);
}
void ScreenManager::updateLoadingScreenCounter() {
    forward(&PlayQuizScreen::updateLoadingCount);
}
void ScreenManager::displayFakeLoadingAnimation() {
    forward(&PlayQuizScreen::displayFakeLoadingAnimation);
}

void ScreenManager::showQuizScreen(const std::shared_ptr<QuizManager> &quiz) {
    emptyPreviousScreens();
    // Keeps the screen that did the loading. If no PlayQuizScreen is current, clearing the history
    // is all that happens.
    forward(&PlayQuizScreen::showPlayScreen, quiz);
}

void ScreenManager::updateQuizScreen(const std::shared_ptr<QuizManager> &) {
    tell(current<PlayQuizScreen>(), &CoreGameDisplay::updateScreen);
}
void ScreenManager::showAnswersScreen(int position) {
    tell(current<PlayQuizScreen>(), &CoreGameDisplay::showAnswers, position);
}
void ScreenManager::showOpponentAnswerPosition() {
    tell(current<PlayQuizScreen>(), &CoreGameDisplay::showOpponentAnswerPosition);
}
void ScreenManager::showRollingAnimation() {
    tell(current<PlayQuizScreen>(), &CoreGameDisplay::showRollingAnimation);
}
void ScreenManager::toggleCurrentSongUI(bool stop) {
    tell(current<PlayQuizScreen>(), &CoreGameDisplay::toggleCurrentSongUI, stop);
}
