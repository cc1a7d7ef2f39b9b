#pragma once
#include "platform/display/KeptPicture.h"
#include "platform/display/Node.h"

#include <vector>

struct DrawEntry;
// All that shows of a tree, from the lowest to the highest.
using DrawList = std::vector<DrawEntry>;

// A node that is put together in a picture of its own before it reaches the display.
struct DrawGroup {
    DrawList content; // seen from the place of the node
    std::optional<Glow> glow;
    int glowReach; // in pixels
    Tint tint;
    bool hasLight; // which falls on what lies behind the group

    bool hasEffects() const { return glow || !tint.isPlain(); }
};

// One thing to paint: what a node draws itself, or a group.
struct DrawEntry {
    const Drawable *drawable;
    quint64 revision;
    QPoint place;     // in whole pixels
    QTransform shape; // size, turn and the part of a pixel that the place leaves over
    QRect covered;    // what it may paint, seen from its place
    QRect shown;      // the part of it that nothing cuts off, in the units of the list
    double alpha;
    Node::Blend blend;
    std::shared_ptr<DrawGroup> group;

    // It looked the same in the last frame, so it probably will in the next, and a picture of it pays off.
    bool isSteady = false;
    std::shared_ptr<const KeptPicture> picture = {};
};

inline qint64 pixelCount(const QRect &rect) {
    return qint64(rect.width()) * rect.height();
}

// Only what lies within the clip. The transform takes the place of the node's own place and size.
DrawList drawList(const Node &node, const QTransform &transform, QRect clip, Node::Look look = Node::Look::Content);
