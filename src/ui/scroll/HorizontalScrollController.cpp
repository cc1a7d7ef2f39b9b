#include "ui/scroll/HorizontalScrollController.h"

#include <stdexcept>

namespace {

constexpr double SPACE_AFTER_THE_STRIP = 10;
constexpr double LEFT_OF_THE_SPEED = 0.9; // after each frame
// Calmer than a list: the pictures on it are to be seen as they pass.
constexpr ScrollAxis::Feel FEEL{
    .friction = (1 / LEFT_OF_THE_SPEED - 1) * Frames::USUAL_RATE / 1000, .topSpeed = 2, .gripBeyondEnds = 0.3};

} // namespace

HorizontalScrollController::HorizontalScrollController() {
    _scroller.feel = FEEL;
    _scroller.verticalScrollingEnabled = _scroller.displayHorizontalScrollbar = false;
    _scroller.scrollPositionChange.add([this] { _slides = false; }); // the player has moved it
}

void HorizontalScrollController::addScrollControll(const NodePtr &strip, const NodePtr &container, QRectF viewport) {
    if (!_strip.expired())
        throw std::logic_error(
            "This Scroll Controller Already manage some content and container, find another one for you!");
    if (!strip || !container)
        throw std::invalid_argument("Content or Container are null, I cannot manage that!");
    if (viewport.isEmpty())
        throw std::invalid_argument("Incorrect viewport information, what do you really want to see ?");
    _strip = strip;
    const double width = strip->bounds().width() + SPACE_AFTER_THE_STRIP;
    const double shown = container->mapTo(strip.get(), viewport.bottomRight()).x() -
                         container->mapTo(strip.get(), viewport.topLeft()).x();
    _slides = shown < width;
    if (_slides)
        _scroller.addScrollControll(strip, container, viewport, QRectF(0, 0, width, 0));
}

void HorizontalScrollController::removeScrollControll() {
    _scroller.removeScrollControll();
    _scroller.resumeScrolling();
    _strip.reset();
    _slides = false;
}

void HorizontalScrollController::autoSlide() {
    const NodePtr strip = _strip.lock();
    if (!_slides || !strip)
        return;
    _scroller.scrollTo(_scroller.scrollPosition() + QPointF(1, 0));
    _slides = strip->window->right() < _scroller.contentRect().right();
}

void HorizontalScrollController::pause() {
    _slides = false;
    _scroller.pauseScrolling();
    _scroller.stopMovement();
}
