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

bool Shape::covers(QPointF point) const {
    return _box.contains(point) && std::any_of(_parts.begin(), _parts.end(), [&](const Part &part) {
               if (part.brush != Qt::NoBrush && part.path.contains(point))
                   return true;
               return part.pen != Qt::NoPen && QPainterPathStroker(part.pen).createStroke(part.path).contains(point);
           });
}
