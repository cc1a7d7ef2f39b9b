/*
 * Fills the time between an answer and the next question. The constructor hides the player,
 * settles the reward and starts two clocks: frames, over which step() spreads score, next film and
 * medal, and slow ticks, which decide when to go on. If there are stars, a StarFlight reports back
 * through two signals, one for the score and one for a completed level. The end comes through
 * finish(), from goOnWhenDue() or, when a level is completed, from the level-up clip.
 */
#include "ui/screens/play/Reveal.h"

#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/MasteryManager.h"
#include "logic/sounds/SoundManager.h"
#include "ui/fill.h"
#include "ui/screens/play/PlayArea.h"
#include "ui/writeName.h"

namespace {

constexpr double SHOW_ANSWER_TIME = 2500;

struct Combo {
    QByteArray drawing;
    SoundBundler::Sound sound;
};
// By the number of right answers in a row, from 1 on.
const Combo COMBOS[]{{"Combo1", SoundBundler::SoundGood},
                     {"Combo2", SoundBundler::SoundGreat},
                     {"Combo3", SoundBundler::SoundAwesome},
                     {"Combo4", SoundBundler::SoundFantastic},
                     {"Combo5", SoundBundler::SoundLegendary}};

bool isLastQuestion(const QuizManager &quiz) {
    return quiz.getCurrentQuestionPosition() + 1 >= quiz.getNumberQuestions();
}

} // namespace

Reveal::Reveal(PlayArea &area, bool isRight, std::function<void()> onDone)
    : _area(area)
    , _onDone(std::move(onDone))
    , _mastery(area.quiz->getUserMastery()) {
    // At once: a call may come now, and no frame until it has ended.
    Game::instance().quizController->pauseAndHidePlayer(area.quiz->getCurrentQuestionPosition());
    if (isRight)
        reward();
    else
        SoundManager::play(SoundBundler::SoundWrongAnswer);
    _context.frame([this, frame = 0]() mutable { step(++frame); });
    _context.every(SHOW_ANSWER_TIME, [this] {
        ++_ticks;
        goOnWhenDue();
    });
}

Reveal::~Reveal() {
    _flight.reset();
    for (const auto &clip : {_medal, _levelUp})
        if (clip)
            clip->removeFromParent();
}

void Reveal::reward() {
    const int combo = _area.quiz->getUserCombo();
    // A row of 7 still takes the fifth entry, and 0 would take the first.
    const auto &[drawing, sound] = COMBOS[std::clamp(combo, 1, int(std::size(COMBOS))) - 1];
    SoundManager::play(sound);
    _medal = Clips::make(drawing);
    _starNumber = MasteryManager::getStarsFromCombo(combo);
    // _starNumber keeps its value, but no star is credited. startDisplayingScore() then starts the
    // score itself, as no star will arrive to do so.
    if (!_area.userMastery().currentStar()) // all is mastered
        return;
    // Counted on a copy, because goOnWhenDue() has to know from the start whether a level-up must
    // play out.
    MasteryItem after = _mastery;
    for (int i = 0; i < _starNumber; ++i)
        after.doIncrement();
    _completesLevel = after.completion >= 100;
    _area.quiz->increaseUserMastery(_starNumber);
}

// The work is spread over some frames, so that none of them comes late.
void Reveal::step(int frame) {
    const auto &quizController = Game::instance().quizController;
    const int position = _area.quiz->getCurrentQuestionPosition();
    // The last question has no film after it, so nothing is prepared then.
    if (frame == 2)
        startDisplayingScore();
    else if (frame == 4 && !isLastQuestion(*_area.quiz))
        quizController->prepareVideo(position + 1);
    else if (frame == 5 && _medal)
        _area.coreGame->add(_medal);
}

void Reveal::startDisplayingScore() {
    _area.spotlight.lift(_area.userPanel());
    if (_area.quiz->hasOpponentPlayed())
        write(*_area.intro, "friendsPanel.friendsScore", QString::number(_area.quiz->getOpponentScore()));
    if (_starNumber > 0) {
        _flight =
            std::make_unique<StarFlight>(*_area.coreGame, _area.sparkles, _area.userMastery(), _starNumber, _mastery);
        _flight->firstArrived.add([this] { startScoreAnimation(); });
        _flight->filled.add([this] { setupLevelUpAnimation(); });
    }
    if (_starNumber == 0 || !_area.userMastery().currentStar())
        startScoreAnimation();
}

void Reveal::startScoreAnimation() {
    constexpr int FRAMES = 21;
    // The score already holds the points, and the display counts up to it: with 500 and 100, the
    // first frame writes 500 - 100 * 20 / 21 = 405, the last one 500.
    const int score = _area.quiz->getUserScore(), points = _area.quiz->getCurrentQuestion()->userScore;
    _context.frame([this, score, points, left = FRAMES]() mutable {
        if (left > 0)
            write(_area.userPanel(), "userScore", QString::number(score - points * --left / FRAMES));
    });
}

void Reveal::setupLevelUpAnimation() {
    // Ending the flight gives the meter its own size again before the lifted panels go home.
    _flight.reset();
    std::exchange(_medal, nullptr)->removeFromParent();
    _area.spotlight.putBack();
    _area.spotlight.lift(_area.userPanel());
    // The flight stops at the star that fills the level, while the quiz has counted all of them,
    // so the final state comes from the quiz.
    const MasteryItem reached = _area.quiz->getUserMastery();
    _area.userMastery().setLevelAndCompletion(reached.level, reached.completion);

    SoundManager::play(SoundBundler::SoundStarLevelUp);
    _levelUp = Clips::make("MasteryLevelUp");
    writeName(*_levelUp, "genreName.textfield", _area.genreName);
    fill(*_levelUp, {{"moreSongs.textfield", "UNLOCK_MORE_MOVIES"}});
    auto &stars = *_levelUp->child<MasteryMeter>("stars");
    stars.setLevelAndCompletion(_mastery.level, 100);
    _levelUp->on("START_LEVEL_UP", [&stars, reached] { stars.playLevelUp(reached.level, reached.completion); });
    _levelUp->on("LEVEL_UP_DONE", [this] { finish(); });
    _area.coreGame->add(_levelUp);
}

void Reveal::onVideoPrepared() {
    _isNextVideoPrepared = true;
    goOnWhenDue();
}

void Reveal::goOnWhenDue() {
    // A film ready after 1 second waits for the tick at 2.5, one ready at 3 goes on at once. A
    // completed level ignores the ticks and waits for LEVEL_UP_DONE.
    const bool canGoOn = _isNextVideoPrepared || isLastQuestion(*_area.quiz);
    if (!_completesLevel && (_ticks >= 2 || (_ticks == 1 && canGoOn)))
        finish();
}

void Reveal::finish() {
    _context.close();
    // The callback may destroy this object and _onDone with it, so a copy is called.
    const auto then = _onDone;
    then();
}
