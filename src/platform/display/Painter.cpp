#include "platform/display/Painter.h"

#include "platform/display/copyPicture.h"
#include "platform/display/Effects.h"
#include "platform/display/PictureAlbum.h"

#include <cmath>
#include <ranges>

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
        if (entry.node->paintInto(picture, picture.rect(), shape, 1))
            return picture;
        QPainter painter(&picture);
        painter.setRenderHints(HINTS);
        painter.setTransform(shape);
        entry.node->paint(painter);
        return picture;
    }
    // Pictures of what is in it pay off only while this one must be made again and again.
    const auto pictures = entry.isSteady ? Painter::Pictures::Forget : Painter::Pictures::Keep;
    Painter(picture, pictures, album).paint(entry.group->content, picture.rect(), {}, origin);
    if (entry.isSteady)
        forgetPictures(entry.group->content);
    if (!entry.group->tint.isPlain())
        Effects::apply(entry.group->tint, picture);
    if (entry.group->glow)
        Effects::apply(*entry.group->glow, picture, std::hypot(entry.shape.m11(), entry.shape.m12()));
    return picture;
}

// Without a picture, which would serve in one frame only while the entry grows or turns.
bool canFadeDirectly(const DrawEntry &entry) {
    if (entry.alpha >= 1)
        return true;
    return !entry.group && entry.node->isOnePiece() && (entry.transformsFor > 0 || entry.node->isVeil());
}

// Where the corner of the entry's picture lies.
QPoint pictureOrigin(const DrawEntry &entry, QPoint origin) {
    return origin + entry.place + entry.covered.topLeft();
}

} // namespace

Painter::Painter(QImage &target, Pictures pictures, PictureAlbum *album)
    : _target(target)
    , _painter(&target)
    , _pictures(pictures)
    , _album(album) {
    _painter.setRenderHints(HINTS);
}

void Painter::paint(DrawList &list, QRect part, QColor ground, QPoint origin) {
    struct Visible {
        DrawEntry &entry;
        QRegion open;
    };
    std::vector<Visible> visible; // from the highest to the lowest
    QRegion open = part;          // what nothing has hidden so far
    for (auto entry = list.rbegin(); entry != list.rend() && !open.isEmpty(); ++entry) {
        if (!open.intersects(entry->shown.translated(origin)))
            continue;
        visible.push_back({*entry, open});
        if (takePicture(*entry) && entry->alpha >= 1 && entry->blend == Node::Blend::Normal &&
            !entry->picture->solid.isEmpty())
            open -= entry->picture->solid.translated(pictureOrigin(*entry, origin)) & entry->shown.translated(origin);
    }
    if (ground.isValid()) {
        _painter.setOpacity(1);
        for (const QRect &rect : open)
            _painter.fillRect(rect, ground);
    }
    for (auto &[entry, region] : visible | std::views::reverse)
        paint(entry, region & entry.shown.translated(origin), origin);
}

void Painter::paint(DrawEntry &entry, const QRegion &open, QPoint origin) {
    if (!entry.picture)
        return paintDirectly(entry, open.boundingRect(), entry.place + origin);

    const QPoint corner = pictureOrigin(entry, origin);
    const auto &[image, seenParts, solidParts] = *entry.picture;
    const QRegion seen = open.translated(-corner) & seenParts;
    if (entry.blend == Node::Blend::Add) {
        for (const QRect &part : seen)
            Effects::addLight(_target, part.topLeft() + corner, image, part, entry.alpha);
        return;
    }
    _painter.setOpacity(entry.alpha);
    const auto copy = [&](const QRegion &region, const QImage &picture) {
        for (const QRect &part : region)
            copyPicture(_painter, part.topLeft() + corner, picture, part);
    };
    if (entry.alpha < 1 || solidParts.isEmpty())
        return copy(seen, image);
    const QRegion solid = seen & solidParts;
    copy(seen - solid, image);
    // As a picture without alpha, which is quicker to copy.
    copy(solid, QImage(image.constBits(), image.width(), image.height(), QImage::Format_RGB32));
}

bool Painter::takePicture(DrawEntry &entry) {
    if (entry.picture || (_album && !entry.group && _album->find(entry)))
        return true;
    const DrawGroup *group = entry.group.get();
    const bool isNeeded =
        !canFadeDirectly(entry) || entry.blend != Node::Blend::Normal || (group && group->hasEffects());
    const bool paysOff = _pictures == Pictures::Keep && entry.isSteady &&
                         !(group ? group->hasLight : entry.node->isVeil()) &&
                         pixelCount(entry.covered) <= 2 * pixelCount(_target.rect());
    const bool comesAgain = !isNeeded && !paysOff && _album && !group && _album->expectsAgain(entry);
    if (!isNeeded && !paysOff && !comesAgain)
        return false;
    entry.picture = std::make_shared<KeptPicture>(pictureOf(entry, _album));
    if (_album && !group && (entry.isSteady || comesAgain))
        _album->keep(entry);
    return true;
}

void Painter::paintDirectly(DrawEntry &entry, QRect part, QPoint place) {
    if (entry.group)
        return paint(entry.group->content, part, {}, place);
    if (_pictures == Pictures::Keep && entry.transformsFor > 0 && entry.node->isDear(pixelCount(entry.covered)) &&
        paintStandIn(entry, part, place))
        return;
    const QTransform shape = entry.shape * QTransform::fromTranslate(place.x(), place.y());
    if (entry.node->paintInto(_target, part, shape, entry.alpha))
        return;
    _painter.save();
    _painter.setOpacity(1);
    _painter.setClipRect(part);
    _painter.setTransform(shape);
    entry.node->paint(_painter);
    _painter.restore();
}

bool Painter::paintStandIn(DrawEntry &entry, QRect part, QPoint place) {
    const QTransform &shape = entry.shape;
    const double size = std::max(std::hypot(shape.m11(), shape.m12()), std::hypot(shape.m21(), shape.m22()));
    const double step = std::exp2(std::ceil(2 * std::log2(size)) / 2); // so that few serve all sizes on the way
    if (!entry.standIn || entry.standIn->shape.m11() != step) {
        const QTransform upright = QTransform::fromScale(step, step);
        const QRect covered = entry.node->paintedBox(upright).toAlignedRect().adjusted(-1, -1, 1, 1);
        const auto standIn = std::make_shared<DrawEntry>(
            DrawEntry{entry.node, entry.revision, {}, upright, covered, covered, 1, Node::Blend::Normal, {}});
        standIn->isSteady = true;
        if (!takePicture(*standIn))
            return false;
        entry.standIn = standIn;
    }
    const QTransform toTarget =
        QTransform::fromScale(1 / step, 1 / step) * shape * QTransform::fromTranslate(place.x(), place.y());
    _painter.save();
    _painter.setOpacity(entry.alpha);
    _painter.setRenderHint(QPainter::Antialiasing, false); // its edges are transparent
    forStrips(part, [&](QRect strip) {
        _painter.resetTransform();
        _painter.setClipRect(strip);
        _painter.setTransform(toTarget);
        _painter.drawImage(entry.standIn->covered.topLeft(), entry.standIn->picture->image);
    });
    _painter.restore();
    return true;
}
