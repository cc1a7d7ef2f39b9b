#pragma once
#include "logic/records/MasteryItem.h"
#include "ui/screens/play/StarFlight.h"

struct PlayArea;

// What follows an answer: its points, the reward for a row of right ones, and the time until the next question.
// Nothing of it stays behind.
class Reveal {
public:
    // The answer has been counted. `onDone` is called once, and may end this.
    Reveal(PlayArea &area, bool isRight, std::function<void()> onDone);
    ~Reveal();
    Reveal(const Reveal &) = delete;

    // The film of the next question could begin.
    void onVideoPrepared();

private:
    void reward();
    void step(int frame);
    void startDisplayingScore();
    void startScoreAnimation();
    void setupLevelUpAnimation();
    void goOnWhenDue();
    void finish();

    PlayArea &_area;
    const std::function<void()> _onDone;

    int _starNumber = 0;
    MasteryItem _mastery; // before the stars
    bool _completesLevel = false;

    // One tick each 2.5 seconds: after the first the next question comes as soon as it can, and after the second
    // anyway.
    int _ticks = 0;
    bool _isNextVideoPrepared = false;

    std::shared_ptr<Clip> _medal, _levelUp;
    std::unique_ptr<StarFlight> _flight;
    Context _context;
};
