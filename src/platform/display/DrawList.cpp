#include "platform/display/DrawList.h"

#include <bit>
#include <cmath>

namespace {

// To parts of a pixel, so that a content looks the same wherever it moves, drawn directly or from its picture.
QTransform snapped(const QTransform &t, double partsOfPixel) {
    const auto snap = [&](double place) { return std::round(place * partsOfPixel) / partsOfPixel; };
    return {t.m11(), t.m12(), t.m21(), t.m22(), snap(t.dx()), snap(t.dy())};
}

class Digest {
public:
    quint64 value = 1;

    void add(quint64 number) {
        value ^= number + 0x9e3779b97f4a7c15ull + (value << 6) + (value >> 2);
        value *= 0xff51afd7ed558ccdull;
    }
    void add(std::initializer_list<double> numbers) {
        for (const double number : numbers)
            add(std::bit_cast<quint64>(number));
    }
    void add(const DrawEntry &entry) {
        add(quint64(quintptr(entry.node)));
        add(entry.content);
        add({entry.shape.m11(), entry.shape.m12(), entry.shape.m21(), entry.shape.m22(), entry.shape.dx(),
             entry.shape.dy(), double(entry.place.x()), double(entry.place.y()), double(entry.alpha),
             double(entry.blend)});
        const QRect clip = entry.rect(); // a limit that limits nothing makes no difference
        add({double(clip.x()), double(clip.y()), double(clip.width()), double(clip.height())});
        if (!entry.tint.isPlain())
            for (size_t i = 0; i < entry.tint.factor.size(); ++i)
                add({entry.tint.factor[i], entry.tint.offset[i]});
    }
    void add(const Glow &glow) {
        add(glow.color.rgba());
        add({glow.blur, glow.strength, glow.offset.x(), glow.offset.y()});
    }
};

struct Inherited {
    QTransform transform;
    QRect clip;
    float alpha = 1;
    Tint tint = {};
    Node::Blend blend = Node::Blend::Normal;
};

class Flattener {
public:
    DrawList list;

    void visitContent(const Node &node, Inherited from) {
        if (node.window) {
            from.transform = snapped(from.transform, 1);
            from.clip &= from.transform.mapRect(*node.window).toRect();
        }
        if (const NodePtr mask = node.mask.lock())
            from.clip &= from.transform.mapRect(mask->bounds(&node)).toRect();
        if (from.clip.isEmpty())
            return;
        if (const QRectF box = node.box(); !box.isNull())
            add(node, false, node.revision(), snapped(from.transform, 4), from,
                [&](const QTransform &shape) { return shape.mapRect(box).toAlignedRect().adjusted(-1, -1, 1, 1); });
        for (const NodePtr &child : node.children()) {
            Inherited inner = from;
            inner.transform = child->toParent() * from.transform;
            visit(*child, inner);
        }
    }

private:
    void visit(const Node &node, Inherited from) {
        if (!node.isShown() || node.alpha <= 0)
            return;
        from.alpha *= float(std::min(node.alpha, 1.));
        if (!node.tint.isPlain())
            from.tint = node.tint.within(from.tint);
        if (node.blend != Node::Blend::Normal)
            from.blend = node.blend;
        // What fades as one must not show its own overlaps.
        const bool fades = node.alpha < 1 && !node.children().empty();
        if (node.keptAsPicture || node.glow || fades)
            addWhole(node, from);
        else
            visitContent(node, from);
    }

    void addWhole(const Node &node, const Inherited &from) {
        constexpr QRect EVERYWHERE(-20'000, -20'000, 40'000, 40'000);
        const QTransform &t = from.transform;
        Flattener inside;
        inside.visitContent(node, {{t.m11(), t.m12(), t.m21(), t.m22(), 0, 0}, EVERYWHERE});
        Digest digest;
        QRect pixels;
        for (const DrawEntry &entry : inside.list) {
            digest.add(entry);
            pixels |= entry.rect();
        }
        if (node.glow) {
            digest.add(*node.glow);
            pixels = node.glow->spread(pixels, std::hypot(t.m11(), t.m12()));
        }
        if (!pixels.isEmpty())
            add(node, true, digest.value, snapped(t, 1), from, [&](const QTransform &) { return pixels; });
    }

    template <class Covered> void add(const Node &node, bool isWhole, quint64 content, const QTransform &transform,
                                      const Inherited &from, Covered covered) {
        const QPoint place(int(std::floor(transform.dx())), int(std::floor(transform.dy())));
        const QTransform shape = transform * QTransform::fromTranslate(-place.x(), -place.y());
        DrawEntry entry{&node,          isWhole,    content,   place,      shape,
                        covered(shape), from.alpha, from.tint, from.blend, from.clip};
        if (!entry.rect().isEmpty())
            list.push_back(std::move(entry));
    }
};

} // namespace

DrawList flatten(const Node &node, const QTransform &transform, QRect clip) {
    Flattener flattener;
    flattener.visitContent(node, {transform, clip});
    return std::move(flattener.list);
}
