#include "platform/display/Bitmap.h"

#include "platform/display/fill/blend.h"
#include "platform/display/fill/ScaledRows.h"

#include <cmath>
#include <QPainter>

void Bitmap::setPicture(const QImage &picture, QSizeF size) {
    _picture =
        picture.convertToFormat(picture.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
    _smaller = {};
    _size = size;
    contentChanged();
}

// Neither way looks at more than four pixels for one, which would make large photos jagged.
QImage Bitmap::pictureFor(QSize shown) const {
    const bool isMuchLarger = _picture.width() > 1.5 * shown.width() || _picture.height() > 1.5 * shown.height();
    if (!isMuchLarger || shown.isEmpty())
        return _picture;
    if (_smaller.size() != shown)
        _smaller = _picture.scaled(shown, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    return _smaller;
}

void Bitmap::paint(QPainter &painter) const {
    const QTransform &transform = painter.transform();
    painter.drawImage(box(), pictureFor({qRound(_size.width() * std::hypot(transform.m11(), transform.m12())),
                                         qRound(_size.height() * std::hypot(transform.m21(), transform.m22()))}));
}

// On whole pixels, so that it stays sharp. A painter takes many times as long.
bool Bitmap::paintInto(QImage &target, QRect part, const QTransform &transform) const {
    if (transform.type() > QTransform::TxScale || transform.m11() <= 0 || transform.m22() <= 0)
        return false;
    const QRect shown(transform.map(QPointF()).toPoint(),
                      QSize(qRound(_size.width() * transform.m11()), qRound(_size.height() * transform.m22())));
    part &= shown & target.rect();
    if (part.isEmpty() || _picture.isNull())
        return true;
    const QImage picture = pictureFor(shown.size());
    const QPoint first = part.topLeft() - shown.topLeft();
    std::optional<ScaledRows> scaled;
    if (picture.size() != shown.size())
        scaled.emplace(picture, shown.size(), first.x(), part.width());
    for (int y = 0; y < part.height(); ++y) {
        const int row = first.y() + y;
        const QRgb *const from =
            scaled ? scaled->row(row) : reinterpret_cast<const QRgb *>(picture.constScanLine(row)) + first.x();
        // A painter may be at work on the target, so its pixels must stay where they are.
        auto *const to = reinterpret_cast<QRgb *>(const_cast<uchar *>(target.constScanLine(part.y() + y))) + part.x();
        if (picture.hasAlphaChannel())
            ::blend(to, part.width(), from, 255);
        else
            std::copy_n(from, part.width(), to);
    }
    return true;
}
