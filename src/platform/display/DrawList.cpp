#include "platform/display/DrawList.h"

#include <cmath>

namespace {

constexpr QRect EVERYWHERE(-100'000, -100'000, 200'000, 200'000);

QTransform placedAt(const QTransform &t, double x, double y) {
    return {t.m11(), t.m12(), t.m21(), t.m22(), x, y};
}

// Edges of neighbours that touch are rounded to the same pixel.
QRect wholePixels(const QRectF &rect) {
    const QPoint topLeft(qRound(rect.left()), qRound(rect.top()));
    return {topLeft, QPoint(qRound(rect.right()) - 1, qRound(rect.bottom()) - 1)};
}

class Flattener {
public:
    // Entries are large, so that it takes long to move them.
    explicit Flattener(size_t expected) { list.reserve(expected); }

    DrawList list;

    // What concerns a node with all that is in it, such as fading, is done to a picture of the whole.
    void add(const Node &node, const QTransform &transform, QRect clip) {
        const double alpha = std::min(node.alpha, 1.);
        const bool isBlended = alpha < 1 || node.blend != Node::Blend::Normal;
        if (node.keptAsPicture || node.glow || !node.tint.isPlain() || (isBlended && !node.children().empty()))
            addGroup(node, transform, clip, alpha);
        else
            addContent(node, transform, clip, alpha, node.blend);
    }

    // Opacity and blending are those of the node's own drawing.
    void addContent(const Node &node, QTransform transform, QRect clip, double alpha = 1,
                    Node::Blend blend = Node::Blend::Normal) {
        if (node.window) { // on whole pixels, or the content would tremble against its edges
            transform = placedAt(transform, std::round(transform.dx()), std::round(transform.dy()));
            clip &= wholePixels(transform.mapRect(*node.window));
        }
        if (const NodePtr mask = node.mask.lock())
            clip &= wholePixels(transform.mapRect(mask->bounds(&node)));
        if (clip.isEmpty())
            return;
        // On quarters of a pixel, so that it looks alike, painted anew or copied from its picture.
        const double x = std::round(transform.dx() * 4) / 4, y = std::round(transform.dy() * 4) / 4;
        const QPoint place(int(std::floor(x)), int(std::floor(y)));
        const QTransform shape = placedAt(transform, x - place.x(), y - place.y());
        if (const QRectF painted = node.paintedBox(shape); !painted.isNull()) {
            const QRect covered = painted.toAlignedRect().adjusted(-1, -1, 1, 1);
            append({&node, node.revision(), place, shape, covered, {}, alpha, blend, {}}, clip);
        }
        for (const NodePtr &child : node.children())
            if (child->isShown() && child->alpha > 0)
                add(*child, child->toParent() * transform, clip);
    }

private:
    void addGroup(const Node &node, const QTransform &transform, QRect clip, double alpha) {
        const QPoint place(qRound(transform.dx()), qRound(transform.dy())); // a picture can stand nowhere else
        const QTransform shape = placedAt(transform, 0, 0);
        constexpr size_t SOME = 16;
        Flattener inner(SOME);
        inner.addContent(node, shape, EVERYWHERE);
        if (inner.list.empty())
            return;
        QRect covered;
        bool hasLight = false;
        for (const DrawEntry &entry : inner.list) {
            covered |= entry.shown;
            hasLight |= entry.blend == Node::Blend::Add || (entry.group && entry.group->hasLight);
        }
        const int reach = node.glow ? node.glow->reach(std::hypot(shape.m11(), shape.m12())) : 0;
        covered.adjust(-reach, -reach, reach, reach);
        const auto group = std::make_shared<DrawGroup>(std::move(inner.list), node.glow, reach, node.tint, hasLight);
        append({&node, node.revision(), place, shape, covered, {}, alpha, node.blend, group}, clip);
    }

    void append(DrawEntry entry, QRect clip) {
        if (pixelCount(entry.covered) > 2 * pixelCount(clip)) { // of large things, no more than shows is ever painted
            const int reach = entry.group ? entry.group->glowReach : 0;
            entry.covered &= clip.translated(-entry.place).adjusted(-reach, -reach, reach, reach);
        }
        entry.shown = entry.covered.translated(entry.place) & clip;
        if (!entry.shown.isEmpty())
            list.push_back(std::move(entry));
    }
};

} // namespace

DrawList drawList(const Node &node, const QTransform &transform, QRect clip, Node::Look look) {
    constexpr size_t MOST_SCREENS = 256;
    Flattener flattener(MOST_SCREENS);
    if (look == Node::Look::Own)
        flattener.add(node, transform, clip);
    else
        flattener.addContent(node, transform, clip);
    return std::move(flattener.list);
}
