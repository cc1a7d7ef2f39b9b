#include "platform/display/Bitmap.h"

#include <cmath>
#include <QPainter>

void Bitmap::setPicture(const QImage &picture, QSizeF size) {
    _picture = picture;
    _size = size;
    contentChanged();
}

void Bitmap::setSmooth(bool smooth) {
    _smooth = smooth;
    contentChanged();
}

void Bitmap::paint(QPainter &painter) const {
    painter.setRenderHint(QPainter::SmoothPixmapTransform, _smooth);
    const QTransform &transform = painter.transform();
    const QSizeF shown(_size.width() * std::hypot(transform.m11(), transform.m12()),
                       _size.height() * std::hypot(transform.m21(), transform.m22()));
    // The painter looks at no more than four pixels for one, which makes large photos jagged.
    const bool isMuchLarger = _picture.width() > 1.5 * shown.width() || _picture.height() > 1.5 * shown.height();
    painter.drawImage(box(), _smooth && isMuchLarger ? _picture.scaled(shown.toSize().expandedTo({1, 1}),
                                                                       Qt::IgnoreAspectRatio, Qt::SmoothTransformation)
                                                     : _picture);
}
