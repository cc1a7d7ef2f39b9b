/*
 * Moves a strip by shifting the window through which it is seen, with 0 as the first place and
 * _end as the last. autoSlide() pushes it on until a touch, the wheel or the end clears _slides. A
 * finger moves it directly in drag(), while glide() only measures the speed; after release() the
 * same glide() plays the steps that startStep() plans one by one. addScrollControll() must come
 * first, and pause() also ends the listening to touches.
 */
#include "ui/scroll/HorizontalScrollController.h"

#include "util/UIUtils.h"

#include <cmath>
#include <stdexcept>

namespace {

constexpr double SPACE_AFTER_THE_STRIP = 10;
constexpr double STEP = 1000 / Frames::USUAL_RATE; // milliseconds
constexpr double GRIP_BEYOND_ENDS = 0.3;           // how much of its way the finger takes the strip along there
constexpr double REST = 2;                         // a shorter step is the last one

} // namespace

void HorizontalScrollController::addScrollControll(const NodePtr &strip, const NodePtr &container, QRectF viewport) {
    if (!_strip.expired())
        throw std::logic_error(
            "This Scroll Controller Already manage some content and container, find another one for you!");
    if (!strip || !container)
        throw std::invalid_argument("Content or Container are null, I cannot manage that!");
    if (viewport.isEmpty())
        throw std::invalid_argument("Incorrect viewport information, what do you really want to see ?");
    _strip = strip;
    const QPointF corner = container->mapTo(strip.get(), viewport.bottomRight());
    const double width = corner.x() - container->mapTo(strip.get(), viewport.topLeft()).x();
    // With a strip of 500 and a window of 300 units, _end is 500 + 10 - 300 = 210. A strip of 290
    // gives 0 and stands still: it gets no window and no listeners, yet occupies the controller
    // until removeScrollControll().
    _end = strip->bounds().width() + SPACE_AFTER_THE_STRIP - width;
    _slides = _end > 0;
    if (!_slides)
        return;
    strip->window = QRectF(0, 0, width, corner.y());
    _context.on(container, Event::DOWN, [this](const Event &touch) { press(touch); });
    _context.on(container, Event::WHEEL, [this](const Event &wheel) {
        _slides = false;
        moveTo(std::clamp(place() + inUnits(wheel.way.x()), 0., _end));
    });
}

void HorizontalScrollController::removeScrollControll() {
    pause();
    if (const NodePtr strip = _strip.lock())
        strip->window.reset();
    _strip.reset();
}

void HorizontalScrollController::pause() {
    _slides = false;
    _finger.reset();
    _gliding = nullptr;
    _touch.renew();
    _context.renew();
}

void HorizontalScrollController::autoSlide() {
    if (!_slides || _strip.expired())
        return;
    moveTo(place() + 1);
    _slides = place() < _end;
}

// Of two fingers, it follows the first one, wherever that goes.
void HorizontalScrollController::press(const Event &touch) {
    if (_finger || _strip.expired())
        return;
    _slides = false;
    _speed = 0;
    _finger = Finger{touch.touchId, touch.stagePosition.x()};
    _touch.on(UIUtils::stage(), Event::MOVE, [this](const Event &next) { drag(next); });
    _touch.on(UIUtils::stage(), Event::UP, [this](const Event &next) {
        drag(next);
        if (next.touchId == _finger->id)
            release();
    });
    if (!_gliding)
        _gliding = _context.glide([this](double milliseconds) { glide(milliseconds); });
}

void HorizontalScrollController::drag(const Event &touch) {
    if (touch.touchId != _finger->id)
        return;
    // Old place minus new: a finger going left from 300 to 280 at scale 2 moves the window 10
    // units on, or 3 beyond an end. Exactly 0 and exactly _end count as beyond.
    const double x = touch.stagePosition.x(), way = inUnits(std::exchange(_finger->x, x) - x);
    const double followed = way * (isWithin() ? 1 : GRIP_BEYOND_ENDS);
    moveTo(place() + followed);
    _finger->way += followed;
}

void HorizontalScrollController::release() {
    _finger.reset();
    _touch.renew();
    startStep();
}

void HorizontalScrollController::glide(double milliseconds) {
    if (_strip.expired() || milliseconds <= 0)
        return;
    if (_finger) { // in a short time the device may have told of it twice, or not at all
        const double speed = std::exchange(_finger->way, 0) / milliseconds;
        // A frame of half a STEP takes the speed halfway to the new one, so short frames do not
        // make it jumpy.
        _speed = std::lerp(_speed, speed, std::min(milliseconds / STEP, 1.));
        return;
    }
    _step.passed += milliseconds;
    while (_step.passed >= STEP && !_step.isLast) {
        // startStep() sets the passed time to 0, so the surplus is kept here and carried into the
        // next step.
        const double rest = _step.passed - STEP;
        moveTo(_step.from + _step.way);
        startStep();
        _step.passed = rest;
    }
    moveTo(_step.from + _step.way * std::min(_step.passed / STEP, 1.));
    if (_step.passed >= STEP)
        std::exchange(_gliding, nullptr)->remove();
}

void HorizontalScrollController::startStep() {
    const double from = place();
    if (isWithin()) {
        const double most = MAX_SPEED_ALLOWED_WHEN_RUNNING_FREE;
        // A speed of 0.5 gives a way of 18 whole units; cutting off the fraction lets slow
        // movement die out.
        const double way = std::trunc(std::clamp(_speed, -most, most) * FRICTION_COEFFICIENT * STEP);
        _step = {from, way, 0, std::abs(way) < REST};
    } else {
        const double inwards = from <= 0 ? 1 : -1, toEnd = std::abs(from <= 0 ? from : from - _end);
        // Counted inwards: an outward speed of 1 becomes -0.5 by the limit, then about -0.2, then
        // about 0.1 back towards the end.
        const double speed =
            std::max(inwards * _speed + SPEED_REDUCTION_WHEN_BOUNCING, -MAX_SPEED_ALLOWED_WHEN_BOUNCING);
        // Held to the distance that is left, so the strip lands exactly on its end, and that step
        // is the last.
        const double way = std::min(std::trunc(speed * STEP), toEnd);
        _step = {from, inwards * way, 0, way == toEnd};
    }
    _speed = _step.way / STEP;
}
