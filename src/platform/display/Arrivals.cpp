#include "platform/display/Arrivals.h"

#include <algorithm>

namespace {

// What new things may cost in a frame, and in their first one, in which their texts are laid out as well. Somewhat more
// is still painted at once, as the next rows of a list are.
constexpr double SHARE = 5, FIRST_SHARE = 3, MOST_AT_ONCE = 8;

// How dear it is to paint something for the first time, roughly in copies of the frame. Some have a picture already.
double firstCost(const DrawEntry &entry, QSize frame) {
    constexpr double ANYTHING = 0.5, WINDOW = 10, DEAREST = 3.5, SPARK = 0.004, KNOWN_WINDOW = 3;
    const double share = double(pixelCount(entry.shown)) / frame.width() / frame.height();
    if (entry.picture)
        return KNOWN_WINDOW * share;
    // Sparks and bulbs are quick to paint, and change by the dozen while something flies past, which would be cut.
    return share < SPARK ? 0 : std::min(ANYTHING + WINDOW * share, DEAREST);
}

QRegion regionOf(const std::vector<QRect> &parts) {
    QRegion region;
    for (const QRect &part : parts)
        region += part;
    return region;
}

} // namespace

std::vector<QRect> Arrivals::choose(DrawList &list, const std::vector<QRect> &changed, QSize frame,
                                    PictureAlbum &album) {
    const auto costOf = [&](bool DrawEntry::*kind, const QRect &strip) {
        double cost = 0;
        for (const DrawEntry &entry : list)
            if (const QRect part = entry.shown & strip; entry.*kind && !part.isEmpty())
                cost += firstCost(entry, frame) * part.height() / entry.shown.height();
        return cost;
    };
    QRegion now = regionOf(changed);
    const double share = _waiting.isEmpty() ? FIRST_SHARE : SHARE;
    if (_waiting.isEmpty()) {
        for (DrawEntry &entry : list)
            if (entry.isNew && !entry.group)
                album.find(entry);
        if (costOf(&DrawEntry::isNew, QRect({}, frame)) <= MOST_AT_ONCE)
            return changed;
        for (DrawEntry &entry : list)
            entry.isAwaited = entry.isNew;
        _waiting = now;
    }

    constexpr int STEP = 32;
    QRect strip = _waiting.boundingRect();
    const int bottom = strip.bottom();
    strip.setHeight(STEP);
    while (strip.bottom() < bottom && costOf(&DrawEntry::isAwaited, strip.adjusted(0, 0, 0, STEP)) <= share)
        strip.setHeight(strip.height() + STEP);
    now = (now - _waiting) + (_waiting & strip);
    _waiting -= strip;
    for (DrawEntry &entry : list)
        entry.isAwaited &= _waiting.intersects(entry.shown);
    return {now.begin(), now.end()};
}

std::vector<QRect> Arrivals::finish(DrawList &list, const std::vector<QRect> &changed) {
    const QRegion now = std::exchange(_waiting, {}) + regionOf(changed);
    for (DrawEntry &entry : list)
        entry.isAwaited = false;
    return {now.begin(), now.end()};
}
