#include "platform/display/Drawing.h"

#include "platform/display/fill/blend.h"
#include "platform/display/fill/Coverage.h"
#include "platform/display/fill/Ink.h"

#include <QPainter>

namespace {

bool isSeen(const QBrush &brush) {
    return brush.style() != Qt::NoBrush && (brush.style() != Qt::SolidPattern || brush.color().alpha() > 0);
}

// How far a part can be seen beyond its path: as far as a sharp corner of its line can reach. Less than 0 for what
// can't be seen at all.
double reachOf(const Drawing::Part &part) {
    if (part.pen.style() != Qt::NoPen && isSeen(part.pen.brush()))
        return part.pen.widthF() / 2 * std::max(1., part.pen.miterLimit());
    return isSeen(part.brush) ? 0 : -1;
}

// The runs up to the next gap.
template <class It> It endOfGroup(It run, It end) {
    while (++run != end && run->x == run[-1].x + run[-1].length)
        ;
    return run;
}

QPainterPath outline(const QPainterPath &path, const QPen &pen) {
    QPainterPathStroker stroker(pen);
    stroker.setCurveThreshold(0.1); // fine enough for the largest displays
    QPainterPath line = stroker.createStroke(path);
    line.setFillRule(Qt::WindingFill);
    return line;
}

} // namespace

// All that can be seen of a drawing, lines included, as paths to fill.
struct Drawing::Fills {
    struct Fill {
        QPainterPath path;
        Ink ink;
    };
    std::vector<Fill> all;
    bool areMade = false, needPainter = false;

    void make(const QList<Part> &parts) {
        if (std::exchange(areMade, true))
            return;
        for (const Part &part : parts) {
            if (isSeen(part.brush))
                add(part.path, part.brush);
            if (part.pen.style() != Qt::NoPen && isSeen(part.pen.brush()))
                add(outline(part.path, part.pen), part.pen.brush());
        }
    }

private:
    void add(const QPainterPath &path, const QBrush &brush) {
        if (Ink::canBe(brush))
            all.push_back({path, Ink(brush)});
        else
            needPainter = true;
    }
};

void Drawing::add(QPainterPath path, QBrush brush, QPen pen) {
    if (pen.widthF() <= 0) // for which a painter draws a line of one pixel in any size
        pen = Qt::NoPen;
    const QRectF outline = path.boundingRect();
    const double line = pen.style() == Qt::NoPen ? 0 : pen.widthF() / 2;
    _box |= outline.adjusted(-line, -line, line, line);
    _parts.push_back({std::move(path), std::move(brush), std::move(pen)});
    if (const double reach = reachOf(_parts.back()); reach >= 0)
        _paintedBox |= outline.adjusted(-reach, -reach, reach, reach);
    _fills = std::make_shared<Fills>();
}

QRectF Drawing::paintedBox(const QTransform &transform) const {
    if (transform.type() <= QTransform::TxScale)
        return transform.mapRect(_paintedBox);
    // A turned box may be twice as large as what has turned in it.
    const double scale = std::hypot(transform.m11(), transform.m12()) + std::hypot(transform.m21(), transform.m22());
    QRectF all;
    for (const Part &part : _parts)
        if (const double reach = reachOf(part) * scale; reach >= 0)
            all |= transform.map(part.path).controlPointRect().adjusted(-reach, -reach, reach, reach);
    return all;
}

void Drawing::paint(QPainter &painter) const {
    for (const Part &part : _parts) {
        painter.setPen(part.pen);
        painter.setBrush(part.brush);
        painter.drawPath(part.path);
    }
}

bool Drawing::paintInto(QImage &picture, QRect part, const QTransform &transform) const {
    if (!_fills)
        return true;
    _fills->make(_parts);
    if (_fills->needPainter)
        return false;
    Coverage coverage;
    for (auto &[path, ink] : _fills->all) {
        // Cut before it is rounded: a huge shape has more pixels than can be counted.
        const QRect shown =
            (transform.mapRect(path.controlPointRect()) & QRectF(part & picture.rect())).toAlignedRect();
        if (shown.isEmpty())
            continue;
        ink.place(transform);
        coverage.begin(path, transform, shown);
        while (coverage.next()) {
            // A painter may be at work on the picture, so its pixels must stay where they are.
            auto *const line = reinterpret_cast<QRgb *>(const_cast<uchar *>(picture.constScanLine(coverage.y())));
            const auto &runs = coverage.runs();
            if (ink.isPlain()) {
                const QRgb color = ink.color(coverage.y());
                for (const auto &[x, length, share] : runs)
                    length == 1 ? blend(line[x], faded(color, share)) : blend(line + x, length, faded(color, share));
                continue;
            }
            for (auto next = runs.begin(); next != runs.end();) {
                const auto first = next;
                next = ink.hasEqualRows() ? runs.end() : endOfGroup(first, runs.end());
                const int left = first->x, right = next[-1].x + next[-1].length;
                const QRgb *const colors = ink.row(left, coverage.y(), right - left);
                for (const auto &[x, length, covered] : std::span(first, next)) {
                    if (length == 1)
                        blend(line[x], faded(colors[x - left], covered));
                    else if (covered == 255 && ink.isOpaque())
                        std::copy_n(colors + x - left, length, line + x);
                    else
                        blend(line + x, length, colors + x - left, covered);
                }
            }
        }
    }
    return true;
}

bool Drawing::covers(QPointF point) const {
    return _box.contains(point) && std::any_of(_parts.begin(), _parts.end(), [&](const Part &part) {
               if (part.brush != Qt::NoBrush && part.path.contains(point))
                   return true;
               return part.pen.style() != Qt::NoPen && outline(part.path, part.pen).contains(point);
           });
}
