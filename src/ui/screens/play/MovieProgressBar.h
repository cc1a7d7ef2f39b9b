#pragma once
#include "platform/time/Timer.h"

class Clip;
class Node;
struct QuestionLook;

// How much of the film has run. It stops with the answer and at the end of the film, but never ends the question.
class MovieProgressBar {
public:
    explicit MovieProgressBar(Node &playZone);

    // A new one, empty.
    void show(const QuestionLook &look);
    void start();
    void stop() { _timer.stop(); }
    void resume() { _timer.start(); }

private:
    static constexpr int FRAMES = 30;

    Node &_playZone;
    std::shared_ptr<Clip> _bar;
    Timer _timer{10'000. / FRAMES, FRAMES - 1};
};
