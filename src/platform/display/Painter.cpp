#include "platform/display/Painter.h"

#include "platform/display/Effects.h"

#include <cmath>

namespace {

constexpr auto HINTS = QPainter::Antialiasing | QPainter::SmoothPixmapTransform | QPainter::TextAntialiasing;

// Everything but its place, its opacity and what covers it.
bool looksLike(const DrawEntry &a, const DrawEntry &b) {
    return a.isWhole == b.isWhole && a.content == b.content && a.shape == b.shape && a.pixels == b.pixels &&
           a.tint == b.tint;
}

QImage pictureOf(const DrawEntry &entry) {
    const Node &node = *entry.node;
    const QTransform transform = entry.shape * QTransform::fromTranslate(-entry.pixels.x(), -entry.pixels.y());
    QImage picture(entry.pixels.size(), QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    if (entry.isWhole) {
        Painter(picture).draw(flatten(node, transform, picture.rect()), picture.rect());
    } else {
        QPainter painter(&picture);
        painter.setRenderHints(HINTS);
        painter.setTransform(transform);
        node.paint(painter);
    }
    if (entry.isWhole && node.glow)
        Effects::apply(*node.glow, picture, std::hypot(transform.m11(), transform.m12()));
    if (!entry.tint.isPlain())
        Effects::apply(entry.tint, picture);
    return picture;
}

} // namespace

Painter::Painter(QImage &target)
    : _target(target)
    , _painter(&target) {
    _painter.setRenderHints(HINTS);
}

void Painter::fill(QRect part, QColor color) {
    _painter.setOpacity(1);
    _painter.setCompositionMode(QPainter::CompositionMode_Source);
    _painter.fillRect(part, color);
    _painter.setCompositionMode(QPainter::CompositionMode_SourceOver);
}

void Painter::draw(const DrawList &list, QRect part) {
    for (const DrawEntry &entry : list)
        if (const QRect shown = entry.rect() & part; !shown.isEmpty())
            draw(entry, shown);
}

void Painter::draw(const DrawEntry &entry, QRect part) {
    auto &picture = entry.node->drawn.picture;
    if (!picture)
        picture = std::make_shared<NodePicture>();
    const bool isKnown = looksLike(picture->entry, entry);
    if (!isKnown)
        picture->image = {};
    picture->entry = entry;
    // A picture pays off when it is used again. What is new may look different in the next frame, as a film does.
    if (!isKnown && !entry.isWhole && entry.tint.isPlain() && entry.alpha >= 1 && entry.blend == Node::Blend::Normal)
        return drawDirectly(entry, part);
    if (picture->image.isNull())
        picture->image = pictureOf(entry);

    const QPoint origin = entry.place + entry.pixels.topLeft();
    const QRect source = part.translated(-origin);
    if (entry.blend == Node::Blend::Add)
        return Effects::addLight(_target, part.topLeft(), picture->image, source, entry.alpha);
    _painter.setOpacity(entry.alpha);
    _painter.drawImage(part.topLeft(), picture->image, source);
}

void Painter::drawDirectly(const DrawEntry &entry, QRect part) {
    _painter.save();
    _painter.setOpacity(1);
    _painter.setClipRect(part);
    _painter.setTransform(entry.shape * QTransform::fromTranslate(entry.place.x(), entry.place.y()));
    entry.node->paint(_painter);
    _painter.restore();
}
