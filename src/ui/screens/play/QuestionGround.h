#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

// The ground behind the questions. It takes on another colour from the top down, as the new answers come: in strips,
// since all at once would take too long to paint.
class QuestionGround {
public:
    explicit QuestionGround(Node &ground)
        : _ground(ground) {}

    void change(const Tint &tint);

private:
    Node &strip(int index);

    Node &_ground;
    Tint _tint;
    Context _context;
};
