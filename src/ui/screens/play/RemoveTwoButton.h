#pragma once
#include "platform/display/Node.h"

struct QuestionLook;
class PowerUpCount;
class Text;

// The power-up that takes two wrong answers away, once a question and as long as there is popcorn.
class RemoveTwoButton {
public:
    RemoveTwoButton(Node &playZone, int powerUps, std::function<void()> onUsed);

    // For a new question.
    void setUp(const QuestionLook &look, bool hasBeenUsed);

private:
    void use();
    void showStock();

    Node &_playZone;
    Text &_label;
    const double _labelY;
    PowerUpCount &_count;
    int _powerUps;
    bool _hasBeenUsed = false;
    const std::function<void()> _onUsed;
};
