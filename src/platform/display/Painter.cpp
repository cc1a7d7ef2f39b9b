#include "platform/display/Painter.h"

#include "platform/display/Effects.h"

#include <cmath>

namespace {

constexpr auto HINTS = QPainter::Antialiasing | QPainter::SmoothPixmapTransform | QPainter::TextAntialiasing;

qint64 pixels(const QRect &rect) {
    return qint64(rect.width()) * rect.height();
}

void forgetPictures(DrawList &list) {
    for (DrawEntry &entry : list) {
        entry.picture = {};
        if (entry.group)
            forgetPictures(entry.group->content);
    }
}

// Of an area that is seen from its place.
QImage pictureOf(DrawEntry &entry, QRect area) {
    QImage picture(area.size(), QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    const QPoint origin = -area.topLeft();
    if (!entry.group) {
        QPainter painter(&picture);
        painter.setRenderHints(HINTS);
        painter.setTransform(entry.shape * QTransform::fromTranslate(origin.x(), origin.y()));
        entry.node->paint(painter);
        return picture;
    }
    // Pictures of what is in it pay off only while this one must be made again and again.
    const auto pictures = entry.isSteady ? Painter::Pictures::Forget : Painter::Pictures::Keep;
    Painter(picture, pictures).paint(entry.group->content, picture.rect(), origin);
    if (entry.isSteady)
        forgetPictures(entry.group->content);
    if (!entry.group->tint.isPlain())
        Effects::apply(entry.group->tint, picture);
    if (entry.group->glow)
        Effects::apply(*entry.group->glow, picture, std::hypot(entry.shape.m11(), entry.shape.m12()));
    return picture;
}

} // namespace

Painter::Painter(QImage &target, Pictures pictures)
    : _target(target)
    , _painter(&target)
    , _pictures(pictures) {
    _painter.setRenderHints(HINTS);
}

void Painter::fill(QRect part, QColor color) {
    _painter.setOpacity(1);
    _painter.fillRect(part, color);
}

void Painter::paint(DrawList &list, QRect part, QPoint origin) {
    for (DrawEntry &entry : list)
        if (const QRect shown = entry.shown.translated(origin) & part; !shown.isEmpty())
            paint(entry, shown, origin);
}

void Painter::paint(DrawEntry &entry, QRect part, QPoint origin) {
    const QPoint place = entry.place + origin;
    const DrawGroup *group = entry.group.get();
    const bool needsPicture = entry.alpha < 1 || entry.blend != Node::Blend::Normal || (group && group->hasEffects());
    const bool canBeKept = pixels(entry.covered) <= 2 * pixels(_target.rect());
    const bool paysOff = _pictures == Pictures::Keep && canBeKept && entry.isSteady && !(group && group->hasLight);
    if (!needsPicture && !paysOff)
        return paintDirectly(entry, part, place);

    QRect area = entry.covered;
    if (!canBeKept) { // only what is needed now
        const int reach = group ? group->glowReach : 0;
        area = part.translated(-place).adjusted(-reach, -reach, reach, reach);
        entry.picture = {};
    }
    if (entry.picture.isNull())
        entry.picture = pictureOf(entry, area);
    const QImage picture = canBeKept ? entry.picture : std::exchange(entry.picture, {});
    const QRect source = part.translated(-place - area.topLeft());
    if (entry.blend == Node::Blend::Add)
        return Effects::addLight(_target, part.topLeft(), picture, source, entry.alpha);
    _painter.setOpacity(entry.alpha);
    _painter.drawImage(part.topLeft(), picture, source);
}

void Painter::paintDirectly(DrawEntry &entry, QRect part, QPoint place) {
    if (entry.group)
        return paint(entry.group->content, part, place);
    _painter.save();
    _painter.setOpacity(1);
    _painter.setClipRect(part);
    _painter.setTransform(entry.shape * QTransform::fromTranslate(place.x(), place.y()));
    entry.node->paint(_painter);
    _painter.restore();
}
