/*
 * Holds the quiz, the clips and the effects that the parts of the question screen share, and
 * writes the scores into the intro.
 */
#include "ui/screens/play/PlayArea.h"

#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "logic/quiz/QuizManager.h"
#include "ui/fill.h"

PlayArea::PlayArea(std::shared_ptr<QuizManager> playedQuiz, std::shared_ptr<GameIntro> ground, QString playlist)
    : quiz(std::move(playedQuiz))
    , intro(std::move(ground))
    , genreName(std::move(playlist))
    , coreGame(Clips::make("CoreGame"))
    , playZone(*coreGame->child("playZone"))
    , _userPanel(std::static_pointer_cast<Clip>(intro->child("userPanel")->shared_from_this())) {}

MasteryMeter &PlayArea::userMastery() const {
    return *_userPanel->child<MasteryMeter>("stars");
}

void PlayArea::setupScores() {
    _userPanel->child("yourturn")->visible = false;
    _userPanel->child("userScore")->visible = true;
    write(*_userPanel, "userScore", QString::number(quiz->getUserScore()));
    Node &friendsPanel = *intro->child("friendsPanel");
    // The score of an opponent who has not played yet is written, but stays hidden.
    friendsPanel.child("friendsScore")->visible = quiz->hasOpponentPlayed();
    write(friendsPanel, "friendsScore", QString::number(quiz->getOpponentScore()));
}
