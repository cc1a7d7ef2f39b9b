#include "ui/scroll/HorizontalScrollController.h"

#include "util/UIUtils.h"

#include <cmath>
#include <stdexcept>

namespace {

constexpr double FRICTION_COEFFICIENT = 0.9;
constexpr double MAX_SPEED_ALLOWED_WHEN_RUNNING_FREE = 2, MAX_SPEED_ALLOWED_WHEN_BOUNCING = 0.5;
constexpr double SPEED_REDUCTION_WHEN_BOUNCING = 0.3, DRAG_BEYOND_AN_END = 0.3;
constexpr double SPACE_AFTER_THE_STRIP = 10, SMALLEST_STEP = 2;

double timeNow() {
    return World::current().clock.now();
}

} // namespace

void HorizontalScrollController::addScrollControll(const NodePtr &strip, const NodePtr &container, QRectF viewport) {
    if (_context)
        throw std::logic_error(
            "This Scroll Controller Already manage some content and container, find another one for you!");
    if (!strip || !container)
        throw std::invalid_argument("Content or Container are null, I cannot manage that!");
    if (viewport.isEmpty())
        throw std::invalid_argument("Incorrect viewport information, what do you really want to see ?");
    _strip = strip;
    _context = std::make_unique<Context>(container.get());
    const auto toStrip = [&](QPointF corner) { return container->mapTo(strip.get(), corner); };
    _width = toStrip(viewport.bottomRight()).x() - toStrip(viewport.topLeft()).x();
    _last = strip->bounds().width() + SPACE_AFTER_THE_STRIP - _width;
    if (_last <= 0)
        return;
    strip->window = QRectF(0, 0, _width, toStrip(viewport.bottomRight()).y());
    _context->on(container, Event::DOWN, [this](const Event &touch) { press(touch); });
}

void HorizontalScrollController::removeScrollControll() {
    if (const NodePtr strip = _strip.lock())
        strip->window.reset();
    _strip.reset();
    _context.reset();
    _touch.reset();
    _frames.reset();
    _place = _speed = 0;
    _wasTouched = _isHeld = false;
}

void HorizontalScrollController::autoSlide() {
    if (_wasTouched || !_context || _last <= 0)
        return;
    moveBy(1);
    _speed = 0;
    _wasTouched = _place >= _last;
}

void HorizontalScrollController::press(const Event &touch) {
    _wasTouched = _isHeld = true;
    _finger = touch.stagePosition.x();
    _speed = 0;
    _movedAt = timeNow();
    _touch = std::make_unique<Context>(nullptr, _context.get());
    _touch->on(UIUtils::stage(), Event::MOVE, [this](const Event &next) { drag(next); });
    _touch->on(UIUtils::stage(), Event::UP, [this] {
        _isHeld = false;
        _touch.reset();
    });
    if (!_frames || _frames->isRemoved())
        _frames = _context->frame([this] { step(); });
}

void HorizontalScrollController::drag(const Event &touch) {
    const NodePtr strip = _strip.lock();
    if (!strip)
        return;
    const bool isInside = _place > 0 && _place < _last;
    const double way = (_finger - touch.stagePosition.x()) / strip->toStage().m11();
    _finger = touch.stagePosition.x();
    moveBy(std::trunc(isInside ? way : way * DRAG_BEYOND_AN_END));
}

// Under a resting finger the strip rests too.
void HorizontalScrollController::step() {
    const double time = timeNow() - _movedAt;
    if (_isHeld) {
        if (time > 1000 / Frames::USUAL_RATE)
            _speed = 0;
        return;
    }
    double way = 0;
    bool stops = false;
    if (_place > 0 && _place < _last) {
        constexpr double FASTEST = MAX_SPEED_ALLOWED_WHEN_RUNNING_FREE;
        way = std::trunc(std::clamp(_speed, -FASTEST, FASTEST) * FRICTION_COEFFICIENT * time);
        stops = std::abs(way) < SMALLEST_STEP;
    } else {
        // Pulled back towards the strip, and no further than to its end.
        const double end = _place <= 0 ? 0 : _last, inwards = _place <= 0 ? 1 : -1;
        const double speed =
            std::max(-MAX_SPEED_ALLOWED_WHEN_BOUNCING, inwards * _speed + SPEED_REDUCTION_WHEN_BOUNCING);
        const double rest = std::abs(end - _place), step = std::trunc(speed * time);
        stops = step >= rest;
        way = inwards * std::min(step, rest);
    }
    moveBy(way);
    if (stops) {
        _speed = 0;
        _frames->remove();
    }
}

void HorizontalScrollController::moveBy(double way) {
    const double time = timeNow() - std::exchange(_movedAt, timeNow());
    _speed = time > 0 ? way / time : 0;
    _place += way;
    if (const NodePtr strip = _strip.lock(); strip && strip->window)
        strip->window->moveLeft(_place);
}
