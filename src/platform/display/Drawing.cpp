#include "platform/display/Drawing.h"

#include <QPainter>

void Drawing::add(QPainterPath path, QBrush brush, QPen pen) {
    const double line = pen.style() == Qt::NoPen ? 0 : pen.widthF() / 2;
    _box |= path.boundingRect().adjusted(-line, -line, line, line);
    _parts.push_back({std::move(path), std::move(brush), std::move(pen)});
}

void Drawing::paint(QPainter &painter) const {
    for (const Part &part : _parts) {
        painter.setPen(part.pen);
        painter.setBrush(part.brush);
        painter.drawPath(part.path);
    }
}

bool Drawing::covers(QPointF point) const {
    return _box.contains(point) && std::any_of(_parts.begin(), _parts.end(), [&](const Part &part) {
               if (part.brush != Qt::NoBrush && part.path.contains(point))
                   return true;
               return part.pen != Qt::NoPen && QPainterPathStroker(part.pen).createStroke(part.path).contains(point);
           });
}
