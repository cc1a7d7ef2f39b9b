#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

// Lets a strip that is wider than its window slide by, until the player takes it in hand or its end has come.
class HorizontalScrollController {
public:
    HorizontalScrollController() = default;
    ~HorizontalScrollController() { removeScrollControll(); }
    HorizontalScrollController(const HorizontalScrollController &) = delete;

    // Touches on the container move the strip behind the viewport, a part of the container. A strip that fits stands
    // still. Throws when there is nothing to show, or when it has a strip already.
    void addScrollControll(const NodePtr &strip, const NodePtr &container, QRectF viewport);
    void removeScrollControll();

    // One step by itself. The owner calls it each frame.
    void autoSlide();
    void pause() { _context->pause(); }

private:
    void press(const Event &touch);
    void drag(const Event &touch);
    void step();
    void moveBy(double way);

    std::weak_ptr<Node> _strip;
    double _width = 0;               // of the window
    double _place = 0, _last = 0;    // of the window, now and at the end of the strip
    double _speed = 0, _movedAt = 0; // units a millisecond, and when that was
    double _finger = 0;              // where it was last, on the stage
    bool _wasTouched = false, _isHeld = false;
    std::unique_ptr<Context> _context, _touch;
    SlotPtr _frames;
};
