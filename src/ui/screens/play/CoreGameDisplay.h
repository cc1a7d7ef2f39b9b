#pragma once
#include "ui/screens/play/Ending.h"
#include "ui/screens/play/MovieProgressBar.h"
#include "ui/screens/play/PlayArea.h"
#include "ui/screens/play/RemoveTwoButton.h"
#include "ui/screens/play/Reveal.h"
#include "ui/screens/play/SlidingMultipleChoices.h"
#include "ui/screens/play/TutorialHint.h"

class Question;

// The questions of a quiz: the film runs, the player answers, and sees what it was worth.
class CoreGameDisplay final : public Node {
public:
    CoreGameDisplay(std::shared_ptr<QuizManager> quiz, std::shared_ptr<GameIntro> intro, QString genreName);

    // The intro has made room.
    void slideUp() { _area.coreGame->gotoAndPlay("SlidingUp"); }

    // What the quiz tells
    void updateScreen();
    void showOpponentAnswerPosition();
    void showAnswers(int answerPosition);
    void showRollingAnimation();
    void toggleCurrentSongUI(bool stop);

    // What the film player tells
    void onVideoPrepared();
    void onVideoStopped();

protected:
    void departed() override;

private:
    const Question &question() const;
    const QuestionLook &look() const;
    Clip &indicator(int question) const;

    void addAnswers();
    void onPlayZoneAppeared();
    void showTutorialOverlay();
    void startQuestion();
    void answer(AnswerButton &chosen);
    void setUpRemoveTwo();
    void useRemoveTwo();
    // What follows an answer goes, and the lights go on.
    void endReveal(std::function<void()> then);
    void changeAnswers();

    PlayArea _area;
    std::shared_ptr<SlidingMultipleChoices> _answers;
    MovieProgressBar _progressBar{_area.playZone};
    RemoveTwoButton _removeTwo;
    TutorialHint _hint{_area.playZone};
    bool _isOpen = false; // the film runs, and the question is not answered
    std::unique_ptr<Reveal> _reveal;
    std::unique_ptr<Ending> _ending;
};
