/*
 * Scrolls a content in one or both directions by moving its window, with a ScrollAxis for each
 * direction. Touches, the wheel and an animated scrollTo() only leave a goal, in _finger or
 * _forced, and start the frames with run(); step() then moves the axes by the time passed, writes
 * the window and tells the listeners. measure() sets the limits of the axes and has to run again
 * when the content changes its size. stopMovement() drops the goals and brings the window back
 * within its limits. _context exists from addScrollControll() to removeScrollControll() and marks
 * the controller as in use.
 */
#include "ui/scroll/ScrollController.h"

#include "logic/Logger.h"

#include <cmath>

namespace {

constexpr double FORCED_ANIMATED_SCROLLING_MIN_DURATION = 150; // milliseconds
constexpr double FORCED_ANIMATED_SCROLLING_MAX_SPEED = 8;

// The topmost ancestor, where press() hears the finger even after it has left the container.
NodePtr root(const NodePtr &node) {
    Node *top = node.get();
    while (top->parent())
        top = top->parent();
    return top->shared_from_this();
}

double now() {
    return World::current().clock.now();
}

} // namespace

void ScrollController::addScrollControll(const NodePtr &content, const NodePtr &container,
                                         std::optional<QRectF> viewport, std::optional<QRectF> contentRect) {
    if (_context)
        return Logger::error("ScrollController - This controller is already in use.");
    if (!content || !container)
        return Logger::error("ScrollController - content and container can't be null.");
    _content = content;
    _container = container;
    _viewport = viewport;
    _givenRect = contentRect;
    _context = std::make_unique<Context>(container.get());
    measure();
    scrollToOrigin();
    _context->on(container, Event::DOWN, [this](const Event &touch) { press(touch); });
    _context->on(container, Event::WHEEL, [this](const Event &wheel) { turnWheel(wheel); });
    _context->on(container, Event::REMOVED, [this] { stopMovement(); });
}

void ScrollController::removeScrollControll() {
    if (!_context)
        return;
    // Has to come before the rest, as it writes the window and lays out the bars once more.
    stopMovement();
    if (const NodePtr content = _content.lock())
        content->window.reset();
    _context.reset();
    _horizontalBar.remove();
    _verticalBar.remove();
    _x = _y = {};
    _page = {};
}

void ScrollController::measure() {
    const NodePtr content = _content.lock(), container = _container.lock();
    if (!content || !container)
        return;
    _shownIn = _viewport.value_or(container->bounds());
    const QPointF corner = container->mapTo(content.get(), _shownIn.topLeft());
    const QPointF end = container->mapTo(content.get(), _shownIn.bottomRight());
    // The viewport in units of the content: 300 wide over a content at half scale, it shows 600 of
    // them.
    _window = QRectF(corner, end).size();

    _contentRect = _givenRect ? *_givenRect : contentBounds();
    _x.first = _contentRect.left();
    // A content of 1000 in a window of 600 can go to 400; one of 500 has no way to go. The
    // position is left as it is, even when it lies outside the new limits.
    _x.last = std::max(_x.first, _contentRect.right() - _window.width());
    _y.first = _contentRect.top();
    _y.last = std::max(_y.first, _contentRect.bottom() - _window.height());
}

QRectF ScrollController::contentBounds() const {
    const NodePtr content = _content.lock();
    const QPointF end = content ? content->bounds().bottomRight() : QPointF();
    // Less than a unit is nothing to scroll for.
    return {0, 0, std::trunc(end.x()), std::trunc(end.y() + paddingBottom)};
}

void ScrollController::showWindow() {
    const NodePtr content = _content.lock(), container = _container.lock();
    if (!content || !container)
        return;
    content->window = QRectF(scrollPosition(), _window);
    const auto layOut = [&](ScrollBar &bar, bool isShown, const ScrollAxis &axis, double length) {
        isShown ? bar.layOut(*container, _shownIn, axis, length) : bar.remove();
    };
    layOut(_horizontalBar, horizontalScrollingEnabled && displayHorizontalScrollbar, _x, _window.width());
    layOut(_verticalBar, verticalScrollingEnabled && displayVerticalScrollbar, _y, _window.height());
}

void ScrollController::setContentRect(std::optional<QRectF> rect, bool animated) {
    _givenRect = rect;
    measure();
    // From beyond an end the frames let it spring back, whereas without animation it jumps to the
    // origin.
    if (animated)
        run();
    else if (!_contentRect.contains(scrollPosition()))
        scrollToOrigin();
}

void ScrollController::setContainerViewport(std::optional<QRectF> viewport) {
    if (viewport == _viewport)
        return;
    _viewport = viewport;
    measure();
    scrollToOrigin();
}

void ScrollController::scrollTo(QPointF position, bool animated) {
    if (!animated) {
        _x.jumpTo(position.x());
        _y.jumpTo(position.y());
        return showWindow();
    }
    const auto topSpeed = [](double distance) {
        // A way of 600 gets 4 units a millisecond and takes 150 milliseconds; one of 2400 is held
        // to 8 and takes 300. approach() raises speeds below 0.2, so very short ways end sooner.
        return std::min(std::abs(distance) / FORCED_ANIMATED_SCROLLING_MIN_DURATION,
                        FORCED_ANIMATED_SCROLLING_MAX_SPEED);
    };
    const QPointF way = position - scrollPosition();
    _forced = Forced{position, {topSpeed(way.x()), topSpeed(way.y())}};
    run();
}

void ScrollController::scrollToBottom(bool animated) {
    measure();
    scrollTo({_x.position, _y.last}, animated);
}

// The finger is followed wherever it goes, so that its end is not missed.
void ScrollController::press(const Event &touch) {
    if (_isPaused || _isTurningPage || touchingScreen())
        return;
    if (!_givenRect)
        measure();
    _finger = Finger{touch.touchId, touch.stagePosition, touch.stagePosition};
    _x.stop(); // it takes a gliding list in hand, however short the touch
    _y.stop();
    const NodePtr container = _container.lock(), stage = root(container);
    _touch = std::make_unique<Context>(container.get());
    const auto follow = [&](const QByteArray &event, bool ends) {
        _touch->on(stage, event, [this, ends](const Event &next) {
            if (!_finger || _finger->id != next.touchId)
                return;
            // Only noted here: step() applies the whole way since it last did so, however many
            // events came between.
            _finger->point = next.stagePosition;
            if (ends)
                release();
        });
    };
    follow(Event::MOVE, false);
    follow(Event::UP, true);
    run();
}

void ScrollController::release() {
    _finger->isDown = false;
    _touch.reset();
    // step() below dispatches scrollPositionChange, and a listener may take the controller away
    // before the page is chosen; hence the guard.
    auto thenChoosePage = _context->guard([this] {
        if (pagingEnabled)
            choosePage();
    });
    // Applies the way since the last frame, so that the speed to coast with includes it.
    if (_finger->point != _finger->applied)
        step();
    else
        _finger.reset();
    thenChoosePage();
}

// Each notch goes on from where the one before leads to.
void ScrollController::turnWheel(const Event &wheel) {
    const NodePtr content = _content.lock();
    if (!content || _isPaused || pagingEnabled || touchingScreen())
        return;
    if (!_givenRect)
        measure();
    const QTransform toContent = content->toStage().inverted();
    const QPointF way = toContent.map(wheel.way) - toContent.map(QPointF());
    const QPointF from = _forced ? _forced->target : scrollPosition();
    const auto within = [](const ScrollAxis &axis, double place) { return std::clamp(place, axis.first, axis.last); };
    scrollTo({horizontalScrollingEnabled ? within(_x, from.x() + way.x()) : _x.position,
              verticalScrollingEnabled ? within(_y, from.y() + way.y()) : _y.position},
             true);
}

void ScrollController::run() {
    if (_frames || !_context)
        return;
    // Time spent at rest must not count in the first step.
    _lastStep = now();
    _frames = _context->animate([this] { step(); });
}

void ScrollController::stopMovement() {
    // A forced movement that is cut short ends at its target, not halfway.
    if (const auto forced = std::exchange(_forced, {})) {
        _x.position = forced->target.x();
        _y.position = forced->target.y();
    }
    _finger.reset();
    _touch.reset();
    _isTurningPage = false;
    if (const SlotPtr frames = std::exchange(_frames, nullptr))
        frames->remove();
    for (ScrollAxis *axis : {&_x, &_y}) {
        axis->stop();
        axis->position = std::clamp(axis->position, axis->first, axis->last);
    }
    showWindow();
    _horizontalBar.fade();
    _verticalBar.fade();
    if (const NodePtr content = _content.lock())
        content->childrenTakeTouches = true;
}

void ScrollController::step() {
    const double time = now() - _lastStep;
    // ScrollAxis divides by the time, and release() may call this in the same instant as a frame.
    if (time <= 0)
        return;
    _lastStep += time;
    const QPointF from = scrollPosition();
    move(time);
    showWindow();
    if (touchingScreen() && scrollPosition() != from) {
        _horizontalBar.light();
        _verticalBar.light();
    }
    // Standing still is not enough: beyond an end, the list still has to come back.
    if (!_forced && !_finger && isStill() && _x.isWithin() && _y.isWithin())
        stopMovement();
    else if (const NodePtr content = _content.lock())
        content->childrenTakeTouches = isStill();
    scrollPositionChange.dispatch(); // last, as a listener may take the controller away
}

void ScrollController::move(double time) {
    if (_forced) {
        // Both are called before the test, as a direct && would hold y back until x had arrived.
        const bool arrivedX = _x.approach(_forced->target.x(), _forced->topSpeed.x(), time);
        const bool arrivedY = _y.approach(_forced->target.y(), _forced->topSpeed.y(), time);
        if (arrivedX && arrivedY)
            _forced.reset();
    } else if (_finger) {
        drag(time);
    } else {
        _x.coast(time);
        _y.coast(time);
    }
}

void ScrollController::drag(double time) {
    if (const NodePtr content = _content.lock()) {
        const QTransform toContent = content->toStage().inverted();
        // Old place minus new, as the window goes against the finger: from 500 up to 480 at half
        // scale is 40 units on.
        const QPointF way = toContent.map(_finger->applied) - toContent.map(_finger->point);
        _x.drag(horizontalScrollingEnabled ? way.x() : 0, time);
        _y.drag(verticalScrollingEnabled ? way.y() : 0, time);
    }
    _finger->applied = _finger->point;
    if (!_finger->isDown)
        _finger.reset();
}

void ScrollController::choosePage() {
    if (_isTurningPage || !_x.isWithin() || !_y.isWithin())
        return;
    _finger.reset();
    // Stands until stopMovement(); meanwhile press() takes no finger.
    _isTurningPage = true;
    const auto nearest = [](const ScrollAxis &axis, double length, int current) {
        if (length <= 0)
            return 0;
        // With pages of 300, position 420 is nearest to page 1. If that is the current page and
        // the axis still moves forwards, the choice is page 2, so a short flick is enough to turn.
        int page = int(std::floor((axis.position - axis.first) / length + 0.5));
        if (page == current && axis.speed != 0)
            page += axis.speed > 0 ? 1 : -1;
        // A way of 700 makes 3 the last page, and an animated turn to it stops at the end of the
        // content. The 0.01 keeps a leftover of less than a hundredth of a page from becoming a
        // page.
        const int lastPage = int(std::ceil((axis.last - axis.first) / length - 0.01));
        return std::clamp(page, 0, lastPage);
    };
    setCurrentPage({nearest(_x, _window.width(), _page.x()), nearest(_y, _window.height(), _page.y())});
}

void ScrollController::setCurrentPage(QPoint page, bool animated, bool doDispatch) {
    if (!_context)
        return;
    // A listener may choose another page, and then the movement goes there.
    auto thenGo = _context->guard([this, animated] {
        scrollTo({_x.first + _page.x() * _window.width(), _y.first + _page.y() * _window.height()}, animated);
    });
    // Choosing the current page again tells nobody, yet still scrolls, which brings a window
    // dragged aside back to it.
    if (std::exchange(_page, page) != page && doDispatch)
        pageChange.dispatch();
    thenGo();
}

void ScrollController::scrollToPage(int index, bool animated) {
    // An index names a page only along a single direction; with both or neither enabled, nothing
    // happens.
    if (horizontalScrollingEnabled != verticalScrollingEnabled)
        setCurrentPage(horizontalScrollingEnabled ? QPoint(index, _page.y()) : QPoint(_page.x(), index), animated);
}
