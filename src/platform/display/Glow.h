#pragma once
#include <QColor>
#include <QPointF>
#include <QRect>

// A soft copy of a node's outline behind it: a glow, or a drop shadow when it is moved aside.
struct Glow {
    QColor color;
    double blur = 4; // in the node's units
    double strength = 1;
    QPointF offset = {};

    bool operator==(const Glow &) const = default;
    // The pixels it covers around a content that covers these, with so many pixels to a unit.
    QRect spread(QRect pixels, double scale) const {
        const int reach = int(2 * blur * scale) + 1;
        const QRect moved = pixels.translated((offset * scale).toPoint());
        return pixels | moved.adjusted(-reach, -reach, reach, reach);
    }
};
