/*
 * Abstract calls that take the display through a turn, from choosing a genre over loading and
 * questions to the result. The quiz itself travels as a shared QuizManager, while smaller calls
 * change what already shows. The weekly reset has its own pair of calls, to show and to hide its
 * animation.
 */
#pragma once
#include "logic/records/Lists.h"

// Named only in references and shared pointers here, so declarations suffice; code that reads
// their members needs the definitions.
struct LoadingScreenData;
struct NewHighscore;
class QuizManager;

// A turn: its playlist, the questions and the result. And the result of the week.
class IQuizScreens {
public:
    virtual ~IQuizScreens() = default;
    virtual void showSelectGenreScreen() = 0;
    virtual void showSelectGenreTutorialScreen() = 0;
    virtual void showQuizLoadingScreen(bool isQuizDataReady) = 0;
    virtual void updateLoadingScreenQuizData(const LoadingScreenData &data) = 0;
    virtual void freezeQuizLoadingScreen() = 0;
    virtual void updateLoadingScreenCounter() = 0;
    virtual void displayFakeLoadingAnimation() = 0;
    // The pointer comes by reference: an implementation that needs the quiz after the call must
    // copy it to share ownership.
    virtual void showQuizScreen(const std::shared_ptr<QuizManager> &quiz) = 0;
    virtual void updateQuizScreen(const std::shared_ptr<QuizManager> &quiz) = 0;
    virtual void showRollingAnimation() = 0;
    virtual void showOpponentAnswerPosition() = 0;
    virtual void showAnswersScreen(int position) = 0;
    virtual void toggleCurrentSongUI(bool stop) = 0;
    virtual void showResultScreen(const std::shared_ptr<QuizManager> &quiz,
                                  const std::shared_ptr<NewHighscore> &newHighscore, bool isChatFiltered,
                                  bool waitForLoadingDone) = 0;
    virtual void showResetWeeklyScoreAnimation(const ChallengeList &challenges, bool waitForData) = 0;
    virtual void hideResetWeeklyScoreAnimation(const ChallengeList &challenges) = 0;
};
