/*
 * Builds outlines of rectangles, with corners either all alike or different above and below.
 */
#include "platform/display/rectangle.h"

QPainterPath rectangle(const QRectF &rect, double radius) {
    QPainterPath path;
    path.addRoundedRect(rect, radius, radius);
    return path;
}

QPainterPath rectangle(const QRectF &rect, double upperRadius, double lowerRadius) {
    const QPointF corners[] = {rect.topLeft(), rect.topRight(), rect.bottomRight(), rect.bottomLeft()};
    // From each corner, the way into the rectangle. The square for an arc may thus get negative
    // sides, which `normalized` puts right.
    const QPointF inward[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    QPainterPath path(rect.topLeft() + QPointF(0, upperRadius));
    for (int i = 0; i < 4; ++i) {
        const double radius = i < 2 ? upperRadius : lowerRadius;
        if (radius > 0)
            path.arcTo(QRectF(corners[i], corners[i] + 2 * radius * inward[i]).normalized(), 180 - 90 * i, -90);
        else
            path.lineTo(corners[i]);
    }
    path.closeSubpath();
    return path;
}
