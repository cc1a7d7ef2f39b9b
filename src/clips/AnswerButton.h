#pragma once
#include "platform/clips/Clip.h"

// One of the four answers to a question.
class AnswerButton final : public Clip {
public:
    int position = 0; // among the choices of the question, wherever the button stands
    bool isRightAnswer = false, isOpponentAnswer = false;
};
