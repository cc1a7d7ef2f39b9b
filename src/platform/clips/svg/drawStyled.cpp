/*
 * Resolves the paints of a style against the untransformed path, then adds the path to the drawing
 * at its place. An outline goes along as a pen where the place allows it, and otherwise as a
 * filled shape of its own.
 */
#include "platform/clips/svg/drawStyled.h"

#include <cmath>

namespace {

QBrush brush(const QString &paint, const QRectF &box, double opacity, const Gradients &gradients) {
    if (paint == "none")
        return Qt::NoBrush;
    if (paint.startsWith("url("))
        return gradients.brush(paint.section('#', 1).section(')', 0, 0).remove('\'').remove('"'), box, opacity);
    return readColor(paint, opacity);
}

// Lines keep one width only when both directions are scaled alike.
bool scalesEvenly(const QTransform &t) {
    // The images of the two axes must be perpendicular and equally long; a scale of 2 by 3 fails
    // the second test.
    return qAbs(t.m11() * t.m21() + t.m12() * t.m22()) < 1e-6 &&
           qAbs(std::hypot(t.m11(), t.m12()) - std::hypot(t.m21(), t.m22())) < 1e-6;
}

} // namespace

void drawStyled(Drawing &drawing, QPainterPath path, const Style &style, const Gradients &gradients,
                const QTransform &place) {
    path.setFillRule(style.fillRule);
    const QRectF box = path.boundingRect();
    const auto placed = [&](QBrush brush) {
        // Gradients are laid out in the path's own coordinates and have to move with it.
        if (brush.gradient())
            brush.setTransform(brush.transform() * place);
        return brush;
    };
    const QBrush fill = placed(brush(style.fill, box, style.fillOpacity * style.opacity, gradients));
    QPen pen = style.pen(brush(style.stroke, box, style.strokeOpacity * style.opacity, gradients));
    const QBrush line = placed(pen.brush());
    if (pen.style() == Qt::NoPen || scalesEvenly(place)) {
        // The determinant is the factor for areas, so its root is the one for lengths: scaled by 3
        // it is 9, and a width of 2 becomes 6.
        pen.setWidthF(pen.widthF() * std::sqrt(qAbs(place.determinant())));
        pen.setBrush(line);
        drawing.add(place.map(path), fill, pen);
    } else {
        drawing.add(place.map(path), fill);
        // The outline is made before it is mapped, so its width is distorted together with the
        // path.
        drawing.add(place.map(QPainterPathStroker(pen).createStroke(path)), line);
    }
}
