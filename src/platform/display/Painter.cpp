/*
 * Paints a draw list in two passes: from the highest entry down to find what can be seen, then
 * from the lowest up to paint it. Entries that fade, add light or have effects are first painted
 * into a picture of their own by another Painter, and steady ones may be, to save work later. That
 * picture stays in the entry for the next call. The rest is painted straight into the target,
 * groups by going through their content in the same way.
 */
#include "platform/display/Painter.h"

#include "platform/display/copyPicture.h"
#include "platform/display/Effects.h"

#include <cmath>
#include <ranges>

namespace {

constexpr auto HINTS = QPainter::Antialiasing | QPainter::SmoothPixmapTransform | QPainter::TextAntialiasing;

// Goes down through all inner groups, whose pixels are of no more use once the outer picture
// contains them.
void forgetPictures(DrawList &list) {
    for (DrawEntry &entry : list) {
        entry.picture = {};
        if (entry.group)
            forgetPictures(entry.group->content);
    }
}

// Where the corner of the entry's picture lies.
QPoint pictureOrigin(const DrawEntry &entry, QPoint origin) {
    return origin + entry.place + entry.covered.topLeft();
}

} // namespace

Painter::Painter(QImage &target, Pictures pictures)
    : _target(target)
    , _painter(&target)
    , _pictures(pictures) {
    _painter.setRenderHints(HINTS);
}

void Painter::paint(DrawList &list, QRect part, QColor ground, QPoint origin) {
    struct Visible {
        DrawEntry &entry;
        QRegion open;
    };
    std::vector<Visible> visible; // from the highest to the lowest
    // Each entry remembers what was open before it took its own share. Below a solid block nothing
    // is painted, not even the ground.
    QRegion open = part;          // what nothing has hidden so far
    for (auto entry = list.rbegin(); entry != list.rend() && !open.isEmpty(); ++entry) {
        if (!open.intersects(entry->shown.translated(origin)))
            continue;
        visible.push_back({*entry, open});
        // takePicture() has to come first in the condition: the second pass needs the pictures of
        // faded and adding entries too, though these hide nothing.
        if (takePicture(*entry) && entry->alpha >= 1 && entry->blend == Node::Blend::Normal)
            open -= entry->picture->solid.translated(pictureOrigin(*entry, origin)) & entry->shown.translated(origin);
    }
    // A colour that isn't valid, the default, leaves what is there. The opacity may still be that
    // of an entry painted before.
    if (ground.isValid()) {
        _painter.setOpacity(1);
        for (const QRect &rect : open)
            _painter.fillRect(rect, ground);
    }
    for (auto &[entry, region] : visible | std::views::reverse)
        paint(entry, region & entry.shown.translated(origin), origin);
}

void Painter::paint(DrawEntry &entry, const QRegion &open, QPoint origin) {
    // Without a picture the entry is opaque and has no effects. It may paint over hidden places
    // within the bounding rectangle, as what hides them is painted later.
    if (!entry.picture)
        return paintDirectly(entry, open.boundingRect(), entry.place + origin);

    const QPoint corner = pictureOrigin(entry, origin);
    const auto &[image, seenParts, solidParts] = *entry.picture;
    const QRegion seen = open & seenParts.translated(corner);
    if (entry.blend == Node::Blend::Add) {
        for (const QRect &part : seen)
            Effects::addLight(_target, part.topLeft(), image, part.translated(-corner), entry.alpha);
        return;
    }
    _painter.setOpacity(entry.alpha);
    const auto copy = [&](const QRegion &region, const QImage &picture) {
        for (const QRect &part : region)
            copyPicture(_painter, part.topLeft(), picture, part.translated(-corner));
    };
    // Only at full alpha can solid blocks be copied without mixing; at 0.5 they too let the ground
    // through.
    if (entry.alpha < 1)
        return copy(seen, image);
    const QRegion solid = seen & solidParts.translated(corner);
    copy(seen - solid, image);
    // As a picture without alpha, which is quicker to copy.
    copy(solid, QImage(image.constBits(), image.width(), image.height(), QImage::Format_RGB32));
}

// The picture holds neither alpha nor blend, which come in when it is copied. Fading needs one
// because parts that overlap would otherwise show through each other.
bool Painter::takePicture(DrawEntry &entry) {
    if (entry.picture)
        return true;
    const DrawGroup *const group = entry.group.get();
    const bool isNeeded = entry.alpha < 1 || entry.blend != Node::Blend::Normal || (group && group->hasEffects());
    // Light inside a group has to fall on what lies behind it, which a picture of its own doesn't
    // contain. The size is limited too: for a target of 640 x 960 to 1228800 pixels.
    const bool paysOff = _pictures == Pictures::Keep && entry.isSteady && !(group && group->hasLight) &&
                         pixelCount(entry.covered) <= 2 * pixelCount(_target.rect());
    if (!isNeeded && !paysOff)
        return false;

    QImage picture(entry.covered.size(), QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    // Pictures of what is in it pay off only while this one must be made again and again.
    const Pictures pictures = entry.isSteady ? Pictures::Forget : Pictures::Keep;
    // Moves the corner of `covered` to the pixel 0, 0: if it lies at (-3, 5), the place is (3,
    // -5).
    Painter(picture, pictures).paintDirectly(entry, picture.rect(), -entry.covered.topLeft());
    if (group && entry.isSteady)
        forgetPictures(entry.group->content);
    // Before the glow, which so keeps its own colour.
    if (group && !group->tint.isPlain())
        Effects::apply(group->tint, picture);
    // The length of a unit along x, however it is turned: at scale 2 and 90 degrees m11 is 0 and
    // m12 is 2, which gives 2.
    if (group && group->glow)
        Effects::apply(*group->glow, picture, std::hypot(entry.shape.m11(), entry.shape.m12()));
    entry.picture = std::make_shared<KeptPicture>(std::move(picture));
    return true;
}

void Painter::paintDirectly(DrawEntry &entry, QRect part, QPoint place) {
    if (entry.group)
        return paint(entry.group->content, part, {}, place);
    // The shift comes after the shape, so it is in pixels of the target and isn't scaled.
    const QTransform shape = entry.shape * QTransform::fromTranslate(place.x(), place.y());
    if (entry.drawable->paintInto(_target, part, shape))
        return;
    // The clip and the transform must not stay for the pictures copied next.
    _painter.save();
    _painter.setOpacity(1);
    _painter.setClipRect(part);
    _painter.setTransform(shape);
    entry.drawable->paint(_painter);
    _painter.restore();
}
