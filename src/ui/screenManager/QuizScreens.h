/*
 * Answers the calls of the screen manager that concern a turn of the quiz, from the choice of a
 * genre to the result and the weekly reset. `PlayQuizScreen` covers both loading and playing:
 * `showQuizLoadingScreen` creates it and `showQuizScreen` then switches it to the questions, so
 * they must come in this order. Calls during play go past the screen to its `CoreGameDisplay` by
 * way of `tell`.
 */
#pragma once
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/pick/SelectGenreScreen.h"
#include "ui/screens/pick/SelectGenreTutorialScreen.h"
#include "ui/screens/play/PlayQuizScreen.h"
#include "ui/screens/result/QuizResultScreen.h"
#include "ui/screens/weekly/ResetWeeklyScoreAnimation.h"

class QuizScreens : public virtual ScreenManager {
    void showSelectGenreScreen() override { replaceScreen<SelectGenreScreen>(); }
    void showSelectGenreTutorialScreen() override { replaceScreen<SelectGenreTutorialScreen>(); }

    void showQuizLoadingScreen(bool isQuizDataReady) override {
        // Once a turn begins, the back key must not lead to the screens before it.
        emptyPreviousScreens();
        replaceScreen<PlayQuizScreen>(isQuizDataReady);
    }
    void updateLoadingScreenQuizData(const LoadingScreenData &data) override {
        forward(&PlayQuizScreen::updateLoadingScreenQuizData, data);
    }
    void freezeQuizLoadingScreen() override { forward(&PlayQuizScreen::freezeScreen); }
    void updateLoadingScreenCounter() override { forward(&PlayQuizScreen::updateLoadingCount); }
    void displayFakeLoadingAnimation() override { forward(&PlayQuizScreen::displayFakeLoadingAnimation); }

    void showQuizScreen(const std::shared_ptr<QuizManager> &quiz) override {
        emptyPreviousScreens();
        // Creates no screen: the one that was loading goes on with the questions.
        forward(&PlayQuizScreen::showPlayScreen, quiz);
    }
    void updateQuizScreen(const std::shared_ptr<QuizManager> &) override { tell(&CoreGameDisplay::updateScreen); }
    void showAnswersScreen(int position) override { tell(&CoreGameDisplay::showAnswers, position); }
    void showOpponentAnswerPosition() override { tell(&CoreGameDisplay::showOpponentAnswerPosition); }
    void showRollingAnimation() override { tell(&CoreGameDisplay::showRollingAnimation); }
    void toggleCurrentSongUI(bool stop) override { tell(&CoreGameDisplay::toggleCurrentSongUI, stop); }

    void showResultScreen(const std::shared_ptr<QuizManager> &quiz, const std::shared_ptr<NewHighscore> &newHighscore,
                          bool, bool waitForLoadingDone) override {
        // While the turn is still loading, the result is put off. Otherwise it takes the place of
        // the current screen, unless a result is already there: a second call then changes nothing
        // and does not start it over.
        const auto loading = current<PlayQuizScreen>();
        if (loading && waitForLoadingDone) // which then asks for it again
            loading->waitForLoadingDoneToDisplayResultScreen();
        else if (!current<QuizResultScreen>())
            replaceScreen<QuizResultScreen>(quiz, newHighscore);
    }

    void showResetWeeklyScoreAnimation(const ChallengeList &challenges, bool waitForData) override {
        // Three cases: without the animation it is started, with or without data; if it runs and
        // the data is there, it is given the challenges; if it runs and the data is still awaited,
        // nothing happens.
        if (!current<ResetWeeklyScoreAnimation>())
            replaceScreen<ResetWeeklyScoreAnimation>(challenges, waitForData);
        else if (!waitForData)
            forward(&ResetWeeklyScoreAnimation::updateData, challenges);
    }
    // A result that the player is looking at stays.
    void hideResetWeeklyScoreAnimation(const ChallengeList &challenges) override {
        // Only an animation that still waits for its data gives way to the list. The call ends up
        // in `HomeScreens`, by way of the shared base.
        if (const auto screen = current<ResetWeeklyScoreAnimation>(); screen && screen->isWaiting())
            showPlayScreen(challenges);
    }

    // Only while the questions show.
    template <class... Args> void tell(void (CoreGameDisplay::*operation)(Args...), Args... args) {
        // `questions()` can be null while the quiz is still loading, and the call is then dropped.
        // `Args` is deduced from the operation and from the arguments, so their types must agree
        // exactly: an `int` for a `bool` would not compile.
        if (const auto screen = current<PlayQuizScreen>(); screen && screen->questions())
            (screen->questions()->*operation)(args...);
    }
};
