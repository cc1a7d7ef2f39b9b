#pragma once
#include "platform/display/Shape.h"
#include "ui/scroll/ScrollAxis.h"
#include "util/Context.h"

// Tells at the edge of a viewport where the window lies on its content, while a finger moves it and a little longer.
class ScrollBar {
public:
    explicit ScrollBar(Qt::Orientation orientation);
    ~ScrollBar() { remove(); }
    ScrollBar(const ScrollBar &) = delete;

    // The viewport is the part of the container in which this much of the content shows.
    void layOut(Node &container, const QRectF &viewport, const ScrollAxis &axis, double shownLength);
    void remove();

    void light();
    void fade();

private:
    const Qt::Orientation _orientation;
    const std::shared_ptr<Shape> _bar = std::make_shared<Shape>();
    double _length = 0;
    Context _fading;
};
