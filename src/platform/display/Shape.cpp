#include "platform/display/Shape.h"

#include <QPainter>

void Shape::draw(QPainterPath path, QBrush brush, QPen pen) {
    const double line = pen.style() == Qt::NoPen ? 0 : pen.widthF() / 2;
    _box |= path.boundingRect().adjusted(-line, -line, line, line);
    _parts.push_back({std::move(path), std::move(brush), std::move(pen)});
    contentChanged();
}

void Shape::clear() {
    _parts.clear();
    _box = {};
    contentChanged();
}

void Shape::paint(QPainter &painter) const {
    for (const auto &part : _parts) {
        painter.setPen(part.pen);
        painter.setBrush(part.brush);
        painter.drawPath(part.path);
    }
}
