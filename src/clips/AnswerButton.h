#pragma once
#include "platform/clips/Clip.h"

// One of the four answers to a question. It lights up under a finger.
class AnswerButton final : public Clip {
public:
    AnswerButton();

    int position = 0; // among the choices of the question, wherever the button stands
    bool isRightAnswer = false, isOpponentAnswer = false;
};
