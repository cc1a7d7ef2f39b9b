#pragma once
#include <QPainter>

// Copies a part of a picture, pixel by pixel, in strips: the toolkit hands higher ones out to threads,
// which takes longer than to copy them.
inline void copyPicture(QPainter &painter, QPoint to, const QImage &picture, QRect part) {
    constexpr int STRIP = 64;
    for (int y = 0; y < part.height(); y += STRIP)
        painter.drawImage(to + QPoint(0, y), picture,
                          QRect(part.x(), part.y() + y, part.width(), std::min(STRIP, part.height() - y)));
}
