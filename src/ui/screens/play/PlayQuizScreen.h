#pragma once
#include "clips/GameIntro.h"
#include "ui/screens/play/CoreGameDisplay.h"
#include "ui/screens/play/LoadingQuizDisplay.h"
#include "ui/screens/Screen.h"

class OpponentMessage;

// One turn: the players meet while the films load, the numbers count down, and the questions come. The result follows
// on a screen of its own.
class PlayQuizScreen final : public Screen {
public:
    // A quiz whose data are there already only has to wait for its films.
    explicit PlayQuizScreen(bool isQuizDataReady = false);
    Kind kind() const override { return Kind::Quiz; }

    // While it loads
    void updateLoadingScreenQuizData(const LoadingScreenData &data);
    void updateLoadingCount(); // one more film has come
    void displayFakeLoadingAnimation();
    // Waits for a tap, which loads the quiz anew.
    void freezeScreen();
    // The result of the quiz before takes the place of this screen as soon as the players have met.
    void waitForLoadingDoneToDisplayResultScreen() { _loading.waitForLoadingDoneToDisplayResultScreen(); }

    void showPlayScreen(const std::shared_ptr<QuizManager> &quiz);
    // The questions, or none before they begin.
    CoreGameDisplay *questions() const { return _questions.get(); }

private:
    void onIntroReady();
    void onVideoPrepared();
    void countDownWhenReady();
    void onQuizReady();

    const bool _isQuizDataReady;
    const std::shared_ptr<GameIntro> _intro;
    LoadingQuizDisplay _loading;
    int _loadingCount = 0, _resumeAtQuestionNb = 0;
    bool _havePlayersMet = false, _isVideoPrepared = false, _isLoadingCountPlaying = false;
    std::shared_ptr<OpponentMessage> _message;
    std::shared_ptr<CoreGameDisplay> _questions;
};
