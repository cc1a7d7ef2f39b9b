#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

struct QuestionLook;
class PowerUpCount;
class Text;

// The power-up that takes two wrong answers away, once a question and as long as there is popcorn.
class RemoveTwoButton {
public:
    RemoveTwoButton(Node &playZone, std::function<void()> onUsed);

    // For a new question.
    void setUp(const QuestionLook &look, bool hasBeenUsed);

private:
    void use();
    void showStock();

    Node &_playZone;
    Text &_label;
    const double _labelY;
    PowerUpCount &_count;
    bool _hasBeenUsed = false;
    const std::function<void()> _onUsed;
    Context _context;
};
