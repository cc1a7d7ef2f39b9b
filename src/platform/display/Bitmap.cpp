#include "platform/display/Bitmap.h"

#include "platform/display/copyPicture.h"

#include <cmath>
#include <QPainter>

void Bitmap::setPicture(const QImage &picture, QSizeF size) {
    _picture = picture;
    _shared = nullptr;
    _size = size;
    contentChanged();
}

void Bitmap::setPicture(const std::shared_ptr<const QImage> &picture, QSizeF size) {
    setPicture(*picture, size);
    _shared = picture;
}

void Bitmap::paint(QPainter &painter) const {
    const QTransform &transform = painter.transform();
    const QSize shown(qRound(_size.width() * std::hypot(transform.m11(), transform.m12())),
                      qRound(_size.height() * std::hypot(transform.m21(), transform.m22())));
    // The painter looks at no more than four pixels for one, which makes large photos jagged.
    const bool isMuchLarger = _picture.width() > 1.5 * shown.width() || _picture.height() > 1.5 * shown.height();
    const QImage picture = isMuchLarger && !shown.isEmpty()
                               ? _picture.scaled(shown, Qt::IgnoreAspectRatio, Qt::SmoothTransformation)
                               : _picture;
    const bool isUpright = transform.type() <= QTransform::TxScale && transform.m11() > 0 && transform.m22() > 0;
    if (isUpright && picture.size() == shown) { // sharp, and ten times as quick
        const QPoint place = transform.map(QPointF()).toPoint();
        painter.resetTransform();
        copyPicture(painter, place, picture, picture.rect());
    } else {
        painter.drawImage(box(), picture);
    }
}
