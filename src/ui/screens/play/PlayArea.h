#pragma once
#include "clips/GameIntro.h"
#include "ui/screens/play/CoreStarAnimationDisplay.h"
#include "ui/screens/play/Spotlight.h"

class MasteryMeter;
class QuizManager;

// What the questions of a quiz are shown with.
struct PlayArea {
    PlayArea(std::shared_ptr<QuizManager> playedQuiz, std::shared_ptr<GameIntro> ground, QString playlist);

    const std::shared_ptr<QuizManager> quiz;
    const std::shared_ptr<GameIntro> intro; // lies beneath, with the ground and the scores
    const QString genreName;
    const std::shared_ptr<Clip> coreGame;
    Node &playZone; // of it: the answers and what belongs to them
    Spotlight spotlight{*coreGame};
    CoreStarAnimationDisplay sparkles{*coreGame};

    Clip &userPanel() const { return *_userPanel; }
    MasteryMeter &userMastery() const;
    // As they stand now.
    void setupScores();

private:
    const std::shared_ptr<Clip> _userPanel; // which is lifted out of the intro at times
};
