#pragma once
#include <algorithm>
#include <cmath>
#include <QColor>
#include <QPointF>

// A soft copy of a node's outline behind it: a glow, or a drop shadow when it is moved aside.
struct Glow {
    QColor color;
    double blur = 4; // in the node's units
    double strength = 1;
    QPointF offset = {};

    bool operator==(const Glow &) const = default;
    // How far from the node it can be seen, in pixels, with so many pixels to a unit.
    int reach(double scale) const {
        const double aside = std::max(std::abs(offset.x()), std::abs(offset.y()));
        return int((2 * blur + aside) * scale) + 1;
    }
};
