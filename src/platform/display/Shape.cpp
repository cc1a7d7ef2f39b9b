/*
 * Changes a shape's drawing; whatever alters `_drawing` must call contentChanged() afterwards.
 */
#include "platform/display/Shape.h"

void Shape::draw(QPainterPath path, QBrush brush, QPen pen) {
    _drawing.add(std::move(path), std::move(brush), std::move(pen));
    contentChanged();
}

void Shape::clear() {
    _drawing = {};
    contentChanged();
}
