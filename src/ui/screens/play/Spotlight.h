#pragma once
#include "platform/display/Shape.h"
#include "util/Context.h"

// Dims the stage around the film and lifts what matters above the dark. All that was lifted keeps its place on the
// stage, and returns into its clip afterwards.
class Spotlight {
public:
    explicit Spotlight(Node &area);

    void dim();
    void lift(Node &node);
    // The lights go on. What follows waits for that.
    void end(std::function<void()> then);
    void putBack();

private:
    struct Lifted {
        NodePtr node;
        std::weak_ptr<Node> home;
        int place;
        double x, y, scaleX, scaleY;
    };

    Node &_area;
    const std::shared_ptr<Shape> _dark;
    std::vector<Lifted> _lifted;
    Context _context;
};
