#include "platform/display/Drawing.h"

#include <QPainter>

namespace {

bool isSeen(const QBrush &brush) {
    return brush.style() != Qt::NoBrush && (brush.style() != Qt::SolidPattern || brush.color().alpha() > 0);
}

} // namespace

void Drawing::add(QPainterPath path, QBrush brush, QPen pen) {
    const QRectF outline = path.boundingRect();
    const double line = pen.style() == Qt::NoPen ? 0 : pen.widthF() / 2;
    _box |= outline.adjusted(-line, -line, line, line);
    const bool isLineSeen = line > 0 && isSeen(pen.brush());
    if (isLineSeen || isSeen(brush)) {
        const double corner = isLineSeen ? line * std::max(1., pen.miterLimit()) : 0; // as far as a sharp one can reach
        _paintedBox |= outline.adjusted(-corner, -corner, corner, corner);
    }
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
