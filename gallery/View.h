#pragma once
#include <QColor>
#include <QRectF>
#include <QStringList>
#include <QTransform>

// How the artist wants to see clips.
struct View {
    static constexpr QColor VELVET{0x3A, 0x10, 0x28}, PAPER{0xFF, 0xFD, 0xF9};

    QColor ground = VELVET;
    double scale = 0; // 0 fits the drawing into the size
    QSize size;       // none makes the picture as large as the drawing
    // What children shall show, as "child=value". A child of a child is "panel.button".
    QStringList frames, texts;

    QSize sizeFor(const QRectF &canvas) const;
    // Puts the canvas into the middle of a picture of that size.
    QTransform placeFor(const QRectF &canvas) const;

private:
    double scaleFor(const QRectF &canvas) const;
};
