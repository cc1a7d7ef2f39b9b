#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

// Lets a strip that is wider than its window slide by, until the player takes it in hand or its end has come. Then it
// follows the finger, coasts, and turns round beyond its ends: calmer than a list, as the pictures on it are to be seen
// while they pass.
class HorizontalScrollController {
public:
    // The feel of all strips, in their units a millisecond. It counts in steps, of which there are 24 a second.
    static inline double FRICTION_COEFFICIENT = 0.9; // what a step leaves of the speed
    static inline double MAX_SPEED_ALLOWED_WHEN_RUNNING_FREE = 2;
    static inline double MAX_SPEED_ALLOWED_WHEN_BOUNCING = 0.5; // further out, beyond an end
    static inline double SPEED_REDUCTION_WHEN_BOUNCING = 0.3;   // by a step there

    ~HorizontalScrollController() { removeScrollControll(); }

    // Touches on the container move the strip behind the viewport, a part of the container. A strip that fits stands
    // still. Throws when there is nothing to show, or when it has a strip already.
    void addScrollControll(const NodePtr &strip, const NodePtr &container, QRectF viewport);
    void removeScrollControll();

    // One step by itself. The owner calls it each frame.
    void autoSlide();
    // Nothing moves it any more.
    void pause();

private:
    struct Finger {
        int id;
        double x;       // on the stage
        double way = 0; // that the strip has gone with it since the last glide
    };

    double place() const { return _strip.lock()->window->x(); }
    void moveTo(double place) { _strip.lock()->window->moveLeft(place); }
    bool isWithin() const { return 0 < place() && place() < _end; }
    double inUnits(double pixels) const { return pixels / _strip.lock()->toStage().m11(); }

    void press(const Event &touch);
    void drag(const Event &touch);
    void release();
    void glide(double milliseconds);
    void startStep();

    std::weak_ptr<Node> _strip;
    double _end = 0; // the last place of the window
    bool _slides = false;
    std::optional<Finger> _finger;
    double _speed = 0;
    struct Step {
        double from, way, passed; // the last in milliseconds
        bool isLast;
    } _step = {};
    Context _context; // of this strip
    Context _touch;   // while a finger is down
    SlotPtr _gliding;
};
