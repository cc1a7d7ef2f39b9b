#include "platform/display/Stage.h"

#include "platform/display/Painter.h"

namespace {

constexpr QColor GROUND(0x33, 0x33, 0x33);

qint64 area(const QRect &rect) {
    return qint64(rect.width()) * rect.height();
}

// Joins a rectangle with those that it nearly touches, so that few are left and little is painted twice.
void join(std::vector<QRect> &rects, QRect added) {
    constexpr qint64 WORTH_A_RECTANGLE = 4096; // pixels
    for (size_t i = 0; i < rects.size();) {
        const QRect both = rects[i] | added;
        if (area(both) <= area(rects[i]) + area(added) + WORTH_A_RECTANGLE || rects[i].intersects(added)) {
            added = both;
            rects.erase(rects.begin() + qsizetype(i));
            i = 0;
        } else {
            ++i;
        }
    }
    rects.push_back(added);
}

} // namespace

Stage::Stage(QSize size)
    : root(std::make_shared<Node>())
    , _frame(size, QImage::Format_RGB32) {
    _frame.fill(GROUND);
    root->setOnStage(true);
}

// An entry that looks as before, in the same order, keeps its pixels. All others change those of their old and their
// new place.
QRegion Stage::changedParts(const DrawList &now) const {
    if (_frameNumber == 0)
        return _frame.rect();
    std::vector<QRect> rects;
    std::vector<bool> isKept(_shown.size());
    qint64 last = -1;
    for (const DrawEntry &entry : now) {
        const size_t before = entry.node->drawn.place;
        if (before < _shown.size() && qint64(before) > last && _shown[before] == entry) {
            isKept[before] = true;
            last = qint64(before);
        } else {
            join(rects, entry.rect());
        }
    }
    for (size_t i = 0; i < isKept.size(); ++i)
        if (!isKept[i])
            join(rects, _shown[i].rect());
    QRegion region;
    for (const QRect &rect : rects)
        region += rect;
    return region;
}

QRegion Stage::draw() {
    DrawList now = flatten(*root, {}, _frame.rect());
    const QRegion changed = changedParts(now);
    if (changed.isEmpty())
        return changed;
    Painter painter(_frame);
    for (const QRect &part : changed) {
        painter.fill(part, GROUND);
        painter.draw(now, part);
    }
    remember(std::move(now));
    return changed;
}

// Pictures live as long as their nodes show.
void Stage::remember(DrawList now) {
    ++_frameNumber;
    const auto former = std::exchange(_pictures, {});
    for (size_t i = 0; i < now.size(); ++i) {
        Node::Drawn &drawn = now[i].node->drawn;
        drawn.place = quint32(i);
        if (drawn.picture) {
            drawn.picture->lastFrame = _frameNumber;
            _pictures.push_back(drawn.picture);
        }
    }
    for (const auto &picture : former)
        if (picture->lastFrame != _frameNumber)
            picture->image = {};
    _shown = std::move(now);
}

QImage Node::picture(const QTransform &transform, QSize size) const {
    QImage image(size, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    Painter(image).draw(flatten(*this, transform, image.rect()), image.rect());
    return image;
}
