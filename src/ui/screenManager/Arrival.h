#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

#include <deque>

// Lets a new screen come to sight from top to bottom within some frames. To paint all of it in one would take longer
// than a slow display has for it.
class Arrival {
public:
    void begin(const NodePtr &screen);

private:
    struct Part {
        std::weak_ptr<Node> node;
        double top, cost; // in copies of the display, roughly
    };

    void gather(Node &node);
    void showNext();
    void show(const Part &part);

    std::deque<Part> _awaited;
    Context _frames;
};
