#include "platform/display/Painter.h"

#include "platform/display/copyPicture.h"
#include "platform/display/Effects.h"
#include "platform/display/PictureAlbum.h"

#include <cmath>

namespace {

constexpr auto HINTS = QPainter::Antialiasing | QPainter::SmoothPixmapTransform | QPainter::TextAntialiasing;

void forgetPictures(DrawList &list) {
    for (DrawEntry &entry : list) {
        entry.picture = {};
        if (entry.group)
            forgetPictures(entry.group->content);
    }
}

QImage pictureOf(DrawEntry &entry, PictureAlbum *album) {
    QImage picture(entry.covered.size(), QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    const QPoint origin = -entry.covered.topLeft();
    if (!entry.group) {
        const QTransform shape = entry.shape * QTransform::fromTranslate(origin.x(), origin.y());
        if (entry.node->paintInto(picture, picture.rect(), shape))
            return picture;
        QPainter painter(&picture);
        painter.setRenderHints(HINTS);
        painter.setTransform(shape);
        entry.node->paint(painter);
        return picture;
    }
    // Pictures of what is in it pay off only while this one must be made again and again.
    const auto pictures = entry.isSteady ? Painter::Pictures::Forget : Painter::Pictures::Keep;
    Painter(picture, pictures, album).paint(entry.group->content, picture.rect(), origin);
    if (entry.isSteady)
        forgetPictures(entry.group->content);
    if (!entry.group->tint.isPlain())
        Effects::apply(entry.group->tint, picture);
    if (entry.group->glow)
        Effects::apply(*entry.group->glow, picture, std::hypot(entry.shape.m11(), entry.shape.m12()));
    return picture;
}

// Where two parts meet between two pixels, nobody sees how little of the ground is left.
bool isSolid(const QImage &picture, QRect part) {
    constexpr int NEARLY_ALL = 254; // of 255
    for (int y = part.top(); y <= part.bottom(); ++y) {
        const auto *line = reinterpret_cast<const QRgb *>(picture.constScanLine(y)) + part.left();
        if (!std::all_of(line, line + part.width(), [](QRgb pixel) { return qAlpha(pixel) >= NEARLY_ALL; }))
            return false;
    }
    return true;
}

QRect solidPartOf(const QImage &picture) {
    const QRect all = picture.rect(), withoutEdges = all.adjusted(2, 2, -2, -2);
    return isSolid(picture, all) ? all : isSolid(picture, withoutEdges) ? withoutEdges : QRect();
}

// In the picture of the entry.
QRect source(const DrawEntry &entry, QRect part, QPoint origin) {
    return part.translated(-origin - entry.place - entry.covered.topLeft());
}

bool hidesAllBehind(const DrawEntry &entry, QRect part, QPoint origin) {
    return entry.solid.contains(source(entry, part, origin)) && entry.shown.translated(origin).contains(part) &&
           entry.alpha >= 1 && entry.blend == Node::Blend::Normal;
}

} // namespace

Painter::Painter(QImage &target, Pictures pictures, PictureAlbum *album)
    : _target(target)
    , _painter(&target)
    , _pictures(pictures)
    , _album(album) {
    _painter.setRenderHints(HINTS);
}

void Painter::paint(DrawList &list, QRect part, QColor ground) {
    if (std::none_of(list.begin(), list.end(), [&](const auto &entry) { return hidesAllBehind(entry, part, {}); })) {
        _painter.setOpacity(1);
        _painter.fillRect(part, ground);
    }
    paint(list, part);
}

void Painter::paint(DrawList &list, QRect part, QPoint origin) {
    const auto hiding = std::find_if(list.rbegin(), list.rend(),
                                     [&](const auto &entry) { return hidesAllBehind(entry, part, origin); });
    for (auto entry = hiding == list.rend() ? list.begin() : std::prev(hiding.base()); entry != list.end(); ++entry)
        if (const QRect shown = entry->shown.translated(origin) & part; !shown.isEmpty())
            paint(*entry, shown, origin);
}

void Painter::paint(DrawEntry &entry, QRect part, QPoint origin) {
    const QPoint place = entry.place + origin;
    const DrawGroup *group = entry.group.get();
    const bool needsPicture = entry.alpha < 1 || entry.blend != Node::Blend::Normal || (group && group->hasEffects());
    const bool paysOff = _pictures == Pictures::Keep && entry.isSteady &&
                         !(group ? group->hasLight : entry.node->isVeil()) &&
                         pixelCount(entry.covered) <= 2 * pixelCount(_target.rect());
    if (!takePicture(entry, needsPicture || paysOff))
        return paintDirectly(entry, part, place);

    QImage picture = entry.picture;
    if (entry.blend == Node::Blend::Add)
        return Effects::addLight(_target, part.topLeft(), picture, source(entry, part, origin), entry.alpha);
    if (hidesAllBehind(entry, part, origin)) // which is quicker to copy when the painter knows it
        picture = QImage(picture.constBits(), picture.width(), picture.height(), QImage::Format_RGB32);
    _painter.setOpacity(entry.alpha);
    copyPicture(_painter, part.topLeft(), picture, source(entry, part, origin));
}

bool Painter::takePicture(DrawEntry &entry, bool isNeeded) {
    if (!entry.picture.isNull() || (_album && !entry.group && _album->find(entry)))
        return true;
    if (!isNeeded)
        return false;
    entry.picture = pictureOf(entry, _album);
    entry.solid = solidPartOf(entry.picture);
    if (_album && !entry.group && entry.isSteady)
        _album->keep(entry);
    return true;
}

void Painter::paintDirectly(DrawEntry &entry, QRect part, QPoint place) {
    if (entry.group)
        return paint(entry.group->content, part, place);
    const QTransform shape = entry.shape * QTransform::fromTranslate(place.x(), place.y());
    if (entry.node->paintInto(_target, part, shape))
        return;
    _painter.save();
    _painter.setOpacity(1);
    _painter.setClipRect(part);
    _painter.setTransform(shape);
    entry.node->paint(_painter);
    _painter.restore();
}
