#include "ui/widgets/speechBubble.h"

QPainterPath speechBubble(const QRectF &box, double corner, const QPolygonF &tail) {
    QPainterPath path, tip;
    path.addRoundedRect(box, corner, corner);
    tip.addPolygon(tail);
    tip.lineTo(box.center()); // overlaps the box, else the edge between them would stay
    tip.closeSubpath();
    return path.united(tip);
}
