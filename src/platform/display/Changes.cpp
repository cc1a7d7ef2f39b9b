#include "platform/display/Changes.h"

namespace {

using Rects = std::vector<QRect>;

Rects differences(DrawList &now, DrawList &former);

void compare(DrawEntry &entry, DrawEntry &former, Rects &changed) {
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
        entry.solid = former.solid;
    }
    if (changesInside) {
        for (const QRect &rect : inside)
            changed.push_back(rect.translated(entry.place) & entry.shown);
    } else if (!stays || !looksAlike) {
        changed.push_back(entry.shown);
        changed.push_back(former.shown);
    }
}

// What is in both lists, in the same order, is compared; all else has come or gone.
Rects differences(DrawList &now, DrawList &former) {
    Rects changed;
    auto next = former.begin();
    for (DrawEntry &entry : now) {
        const auto found =
            std::find_if(next, former.end(), [&](const DrawEntry &other) { return other.revision == entry.revision; });
        if (found == former.end()) {
            changed.push_back(entry.shown);
            continue;
        }
        for (; next != found; ++next)
            changed.push_back(next->shown);
        compare(entry, *next++, changed);
    }
    for (; next != former.end(); ++next)
        changed.push_back(next->shown);
    return changed;
}

void join(Rects &rects, QRect added) {
    constexpr qint64 WORTH_A_RECTANGLE = 4096; // pixels that are painted as quickly as one more rectangle is begun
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
