#include "platform/display/Changes.h"

namespace {

using Rects = std::vector<QRect>;

Rects differences(DrawList &now, DrawList &former);

// And the same turn.
bool hasSameSize(const QTransform &a, const QTransform &b) {
    return a.m11() == b.m11() && a.m12() == b.m12() && a.m21() == b.m21() && a.m22() == b.m22();
}

// What moves fast keeps its picture: nobody sees then where it lies between two pixels.
void keepFractions(DrawEntry &entry, const DrawEntry &former) {
    const QTransform &shape = entry.shape, &known = former.shape;
    const QPointF moved =
        QPointF(entry.place - former.place) + QPointF(shape.dx() - known.dx(), shape.dy() - known.dy());
    constexpr double FAST = 2, ALIKE = 1; // pixels
    const QMargins size(std::abs(entry.covered.left() - former.covered.left()),
                        std::abs(entry.covered.top() - former.covered.top()),
                        std::abs(entry.covered.right() - former.covered.right()),
                        std::abs(entry.covered.bottom() - former.covered.bottom()));
    const bool looksAlike =
        hasSameSize(shape, known) && std::max({size.left(), size.top(), size.right(), size.bottom()}) <= ALIKE;
    if (entry.group || former.group || !looksAlike || std::max(std::abs(moved.x()), std::abs(moved.y())) < FAST)
        return;
    entry.place += QPoint(qRound(shape.dx() - known.dx()), qRound(shape.dy() - known.dy()));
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
    constexpr int A_TICK = 5; // frames of a quick display: clips move less often than it is drawn
    if (!hasSameSize(entry.shape, former.shape))
        entry.transformsFor = A_TICK;
    else if (former.standIn)
        entry.transformsFor = former.transformsFor - 1;
    if (entry.transformsFor > 0)
        entry.standIn = std::move(former.standIn);
    entry.isNew = false;
    entry.isAwaited = former.isAwaited;
    if (looksAlike) {
        entry.isSteady = entry.transformsFor == 0 && !entry.isAwaited;
        entry.picture = std::move(former.picture);
    }
    if (changesInside) {
        for (const QRect &rect : inside)
            changed.push_back(rect.translated(entry.place) & entry.shown);
    } else if (!stays || !looksAlike || former.standIn) { // which gives way to the drawing itself once it rests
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
