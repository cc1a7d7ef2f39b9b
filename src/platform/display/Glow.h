#pragma once
#include <QColor>
#include <QPointF>

// A soft copy of a node's outline behind it: a glow, or a drop shadow when it is moved aside.
struct Glow {
    QColor color;
    double blur = 4; // in the node's units
    double strength = 1;
    QPointF offset = {};

    bool operator==(const Glow &) const = default;
};
