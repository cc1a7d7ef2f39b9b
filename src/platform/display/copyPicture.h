#pragma once
#include <QPainter>

// In strips from top to bottom: the toolkit hands higher ones out to threads, which takes longer than to draw them.
template <class F> void forStrips(QRect rect, F draw) {
    constexpr int STRIP = 64;
    for (int y = 0; y < rect.height(); y += STRIP)
        draw(QRect(rect.x(), rect.y() + y, rect.width(), std::min(STRIP, rect.height() - y)));
}

// Copies a part of a picture, pixel by pixel.
inline void copyPicture(QPainter &painter, QPoint to, const QImage &picture, QRect part) {
    forStrips(part, [&](QRect strip) { painter.drawImage(to + strip.topLeft() - part.topLeft(), picture, strip); });
}
