/*
 * Turns the wished size and scale into a picture size and a transform for a given canvas. A set
 * scale wins; else the drawing is fitted into the size undistorted, and without a size it keeps
 * scale 1.
 */
#include "gallery/View.h"

#include <cmath>

double View::scaleFor(const QRectF &canvas) const {
    if (scale > 0 || size.isEmpty() || canvas.isEmpty())
        return scale > 0 ? scale : 1;
    return std::min(size.width() / canvas.width(), size.height() / canvas.height());
}

QSize View::sizeFor(const QRectF &canvas) const {
    const QSizeF own = canvas.size() * scaleFor(canvas);
    return size.isEmpty() ? QSize(int(std::ceil(own.width())), int(std::ceil(own.height()))).expandedTo({1, 1}) : size;
}

// The last call acts first on a point: the corner of the canvas goes to the origin, is scaled,
// then centred. A canvas of 100x50 in 640x960 gets scale 6.4, becomes 640x320 and moves down by
// 320.
QTransform View::placeFor(const QRectF &canvas) const {
    const double scale = scaleFor(canvas);
    const QSizeF all = sizeFor(canvas), own = canvas.size() * scale;
    QTransform place;
    if (!size.isEmpty())
        place.translate((all.width() - own.width()) / 2, (all.height() - own.height()) / 2);
    return place.scale(scale, scale).translate(-canvas.x(), -canvas.y());
}
