#include "platform/display/Bitmap.h"

#include <QPainter>

void Bitmap::setPicture(const QImage &picture, QSizeF size) {
    _picture = picture;
    _size = size;
    contentChanged();
}

void Bitmap::paint(QPainter &painter) const {
    painter.setRenderHint(QPainter::SmoothPixmapTransform, smooth);
    painter.drawImage(box(), _picture);
}
