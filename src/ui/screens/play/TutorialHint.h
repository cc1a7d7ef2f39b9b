#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

class Clip;
struct QuestionLook;

// Asks a beginner for the answer once the film has ended, and lets the answers glow until one is tapped.
class TutorialHint {
public:
    explicit TutorialHint(Node &playZone)
        : _playZone(playZone) {}

    void show(const QuestionLook &look, Node &answers);
    void hide();

private:
    Node &_playZone;
    std::shared_ptr<Clip> _clip;
    NodePtr _answers; // that glow
    Context _glowing;
};
