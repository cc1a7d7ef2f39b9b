#pragma once
#include "platform/display/Node.h"

#include <vector>

// One thing to draw: what a node draws itself, or all that is in it, drawn as one picture.
// Equal entries give the same pixels.
struct DrawEntry {
    const Node *node;
    bool isWhole;     // with all that is in it
    quint64 content;  // another number when the content looks different
    QPoint place;     // in whole pixels
    QTransform shape; // size, turn and the part of a pixel
    QRect pixels;     // what it covers, seen from its place
    float alpha;
    Tint tint;
    Node::Blend blend;
    QRect clip; // where it may show

    bool operator==(const DrawEntry &) const = default;
    QRect rect() const { return pixels.translated(place) & clip; }
};

// All that shows of a tree, from the lowest to the highest.
using DrawList = std::vector<DrawEntry>;

// The transform takes the place of the node's own place and size.
DrawList flatten(const Node &node, const QTransform &transform, QRect clip);
