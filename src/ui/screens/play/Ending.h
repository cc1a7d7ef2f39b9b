#pragma once
#include "util/Context.h"

struct PlayArea;

// The end of the questions: the curtain falls, a ticket tells what was right, and the result is celebrated.
class Ending {
public:
    Ending(PlayArea &area, std::function<void()> onDone);

private:
    void showTicket();
    void celebrate();

    PlayArea &_area;
    const std::function<void()> _onDone;
    const int _rightAnswers;
    Context _context;
};
