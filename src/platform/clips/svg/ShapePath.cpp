/*
 * Turns a basic SVG shape into a path. readShapePath picks the branch by the element's name and
 * gets lengths through readLength, where a missing or empty attribute takes a usual value and a
 * senseless one throws. Another element gives nullopt, which a caller can tell from a shape that
 * is merely empty.
 */
#include "platform/clips/svg/ShapePath.h"

#include "platform/clips/svg/NumberScanner.h"
#include "platform/clips/svg/PathData.h"

double readLength(const QXmlStreamAttributes &attributes, const char *name, double usual) {
    const QStringView value = attributes.value(QLatin1String(name));
    return value.isEmpty() ? usual : readLength(value);
}

std::optional<QPainterPath> readShapePath(QStringView element, const QXmlStreamAttributes &attributes) {
    const auto length = [&](const char *name, double usual = 0) { return readLength(attributes, name, usual); };
    QPainterPath path;
    if (element == u"path") {
        path = readPathData(attributes.value("d"));
    } else if (element == u"rect") {
        // A missing radius takes the other's value: ry 4 alone rounds by 4 both ways, and none
        // gives sharp corners.
        const double rx = length("rx", length("ry")), ry = length("ry", rx);
        path.addRoundedRect(length("x"), length("y"), length("width"), length("height"), rx, ry);
    } else if (element == u"circle") {
        path.addEllipse(QPointF(length("cx"), length("cy")), length("r"), length("r"));
    } else if (element == u"ellipse") {
        path.addEllipse(QPointF(length("cx"), length("cy")), length("rx"), length("ry"));
    } else if (element == u"line") {
        path.moveTo(length("x1"), length("y1"));
        path.lineTo(length("x2"), length("y2"));
    } else if (element == u"polygon" || element == u"polyline") {
        QPolygonF polygon;
        for (NumberScanner points(attributes.value("points")); !points.atEnd();) {
            // x comes first, as the order within one call isn't fixed; an odd count of numbers
            // throws.
            const double x = points.number();
            polygon << QPointF(x, points.number());
        }
        path.addPolygon(polygon);
        // addPolygon leaves the outline open, as a polyline needs it.
        if (element == u"polygon")
            path.closeSubpath();
    } else {
        return std::nullopt;
    }
    return path;
}
