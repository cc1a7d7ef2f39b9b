/*
 * Draws a bar whose length and place follow a ScrollAxis, and lets it appear and fade. layOut()
 * puts it into the container but does not make it visible; light() and fade() change only its
 * alpha. Both share _fading, so lighting the bar again cancels a fade that is waiting or running.
 */
#include "ui/scroll/ScrollBar.h"

#include "platform/display/rectangle.h"
#include "util/Tween.h"

namespace {

constexpr double SCROLLBAR_THICKNESS = 10, SCROLLBAR_CORNER_RADIUS = 5, SCROLLBAR_SIDE_MARGIN = 2;
constexpr double SCROLLBAR_MIN_LENGTH_WHEN_FREE = 100, SCROLLBAR_MIN_LENGTH_WHEN_BOUNCING = 10;
constexpr QColor SCROLLBAR_COLOR(0, 0, 0, 102);
constexpr double SCROLLBAR_FADEOUT_DELAY = 250, FADEOUT = 5 * 1000 / Frames::USUAL_RATE;

} // namespace

ScrollBar::ScrollBar(Qt::Orientation orientation)
    : _orientation(orientation) {
    _bar->alpha = 0;
    _bar->takesTouches = _bar->childrenTakeTouches = false;
}

void ScrollBar::layOut(Node &container, const QRectF &viewport, const ScrollAxis &axis, double shownLength) {
    const double way = axis.last - axis.first;
    if (way <= 0)
        return remove();
    const double place = (axis.position - axis.first) / way, within = std::clamp(place, 0., 1.);
    // The shown share of the content, taken of the shown length: 600 of 1200 units gives 600 * 600
    // / 1200 = 300.
    double length = std::max(shownLength * shownLength / (way + shownLength), SCROLLBAR_MIN_LENGTH_WHEN_FREE);
    // A window 60 units past the end of a way of 600 has place 1.1, and 300 - 600 * 0.1 leaves
    // 240.
    if (place != within) // pressed together at the end
        length = std::max(length - shownLength * std::abs(place - within), SCROLLBAR_MIN_LENGTH_WHEN_BOUNCING);

    const bool isVertical = _orientation == Qt::Vertical;
    // The bar is measured in units of the content, the viewport in those of the container.
    const double scale = (isVertical ? viewport.height() : viewport.width()) / shownLength;
    const QSizeF size = isVertical ? QSizeF(SCROLLBAR_THICKNESS, length) : QSizeF(length, SCROLLBAR_THICKNESS);
    const QSizeF room = viewport.size() - size * scale;
    _bar->x = viewport.x() + (isVertical ? room.width() - SCROLLBAR_SIDE_MARGIN : room.width() * within);
    _bar->y = viewport.y() + (isVertical ? room.height() * within : room.height() - SCROLLBAR_SIDE_MARGIN);
    _bar->scaleX = _bar->scaleY = scale;
    if (std::exchange(_length, length) != length) {
        _bar->clear();
        _bar->draw(rectangle({{}, size}, SCROLLBAR_CORNER_RADIUS), SCROLLBAR_COLOR);
    }
    if (_bar->parent() != &container)
        container.add(_bar);
}

void ScrollBar::remove() {
    if (!_bar->parent())
        return;
    _bar->removeFromParent();
    // Put back later, it stays unseen until light().
    _bar->alpha = 0;
    _fading.renew();
}

void ScrollBar::light() {
    if (!_bar->parent())
        return;
    _fading.renew();
    _bar->alpha = 1;
}

void ScrollBar::fade() {
    if (_bar->alpha == 0)
        return;
    _fading.renew();
    _fading.after(SCROLLBAR_FADEOUT_DELAY,
                  [this] { Tween::tweenProperty(_fading, _bar.get(), &Node::alpha, 1, 0, FADEOUT); });
}
