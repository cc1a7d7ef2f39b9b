#include "platform/display/Changes.h"

namespace {

using Rects = std::vector<QRect>;

Rects differences(DrawList &now, DrawList &former);

// What moves fast keeps its picture: nobody sees then where it lies between two pixels.
void keepFractions(DrawEntry &entry, const DrawEntry &former) {
    constexpr double FAST = 2; // pixels
    const auto hasRoomFor = [](const QRect &a, const QRect &b) { return a.adjusted(-1, -1, 1, 1).contains(b); };
    const QTransform &shape = entry.shape, &known = former.shape;
    const QPointF fraction(shape.dx() - known.dx(), shape.dy() - known.dy());
    const QPointF moved = entry.place - former.place + fraction;
    const bool looksAlike = shape.m11() == known.m11() && shape.m12() == known.m12() && shape.m21() == known.m21() &&
                            shape.m22() == known.m22() && hasRoomFor(entry.covered, former.covered) &&
                            hasRoomFor(former.covered, entry.covered);
    if (entry.group || former.group || !looksAlike || std::max(std::abs(moved.x()), std::abs(moved.y())) < FAST)
        return;
    entry.place += fraction.toPoint();
    entry.shape = known;
    entry.covered = former.covered;
    entry.shown &= entry.covered.translated(entry.place);
}

void compare(DrawEntry &entry, DrawEntry &former, Rects &changed) {
    keepFractions(entry, former);
    bool looksAlike = entry.shape == former.shape && entry.covered == former.covered;
    const bool stays = looksAlike && entry.place == former.place && entry.shown == former.shown &&
                       entry.alpha == former.alpha && entry.blend == former.blend;
    bool changesInside = false;
    Rects inside;
    if (entry.group && former.group) {
        const DrawGroup &group = *entry.group, &formerGroup = *former.group;
        inside = differences(entry.group->content, former.group->content);
        const bool sameEffects = group.glow == formerGroup.glow && group.tint == formerGroup.tint;
        changesInside = stays && sameEffects && !group.glow; // a glow reaches beyond what has changed
        looksAlike &= sameEffects && inside.empty();
    } else if (entry.group || former.group) {
        looksAlike = false;
    }
    if (looksAlike) {
        entry.isSteady = true;
        entry.picture = std::move(former.picture);
    }
    if (changesInside) {
        for (const QRect &rect : inside)
            changed.push_back(rect.translated(entry.place) & entry.shown);
    } else if (!stays || !looksAlike) {
        changed.push_back(entry.shown);
        changed.push_back(former.shown);
    }
}

DrawList::iterator find(DrawList::iterator from, DrawList::iterator to, quint64 revision) {
    return std::find_if(from, to, [revision](const DrawEntry &entry) { return entry.revision == revision; });
}

// What is in both lists, in the same order, is compared. What lies higher or lower than before has changed as a whole,
// but keeps its picture. All else has come or gone.
Rects differences(DrawList &now, DrawList &former) {
    Rects changed;
    const auto pass = [&](DrawList::iterator &next) { changed.push_back(next++->shown); };
    auto next = former.begin();
    for (auto entry = now.begin(); entry != now.end(); ++entry) {
        auto found = find(next, former.end(), entry->revision);
        bool hasMoved = found == former.end();
        if (hasMoved)
            found = find(former.begin(), next, entry->revision);
        while (!hasMoved && next != found) {
            const auto later = find(entry, now.end(), next->revision);
            // Of two that have changed places, the one that has come farther is the one that moved.
            hasMoved = later != now.end() && found - next > later - entry;
            if (!hasMoved)
                pass(next);
        }
        if (!hasMoved) {
            compare(*entry, *next++, changed);
            continue;
        }
        changed.push_back(entry->shown);
        if (Rects known; found != former.end() && found->revision == entry->revision)
            compare(*entry, *found, known);
    }
    while (next != former.end())
        pass(next);
    return changed;
}

void join(Rects &rects, QRect added) {
    constexpr qint64 WORTH_A_RECTANGLE = 16'384; // pixels that are painted as quickly as one more rectangle is begun
    for (auto other = rects.begin(); other != rects.end();) {
        const QRect both = *other | added;
        if (pixelCount(both) > pixelCount(*other) + pixelCount(added) + WORTH_A_RECTANGLE) {
            ++other;
            continue;
        }
        added = both;
        rects.erase(other);
        other = rects.begin();
    }
    rects.push_back(added);
}

} // namespace

std::vector<QRect> changes(DrawList &now, DrawList &former) {
    Rects joined;
    for (const QRect &rect : differences(now, former))
        if (!rect.isEmpty())
            join(joined, rect);
    return joined;
}
