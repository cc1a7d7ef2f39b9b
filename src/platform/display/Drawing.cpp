#include "platform/display/Drawing.h"

#include "platform/display/fill/blend.h"
#include "platform/display/fill/Coverage.h"
#include "platform/display/fill/Ink.h"

#include <QPainter>

namespace {

bool isSeen(const QBrush &brush) {
    return brush.style() != Qt::NoBrush && (brush.style() != Qt::SolidPattern || brush.color().alpha() > 0);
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
        areMade = true;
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
    const bool isLineSeen = line > 0 && isSeen(pen.brush());
    if (isLineSeen || isSeen(brush)) {
        const double corner = isLineSeen ? line * std::max(1., pen.miterLimit()) : 0; // as far as a sharp one can reach
        _paintedBox |= outline.adjusted(-corner, -corner, corner, corner);
    }
    _parts.push_back({std::move(path), std::move(brush), std::move(pen)});
    _fills = std::make_shared<Fills>();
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
    if (!_fills->areMade)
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
            const int left = runs.front().x, right = runs.back().x + runs.back().length;
            const QRgb *const colors = ink.row(left, coverage.y(), right - left);
            for (const auto &[x, length, share] : runs)
                if (share == 255 && ink.isOpaque())
                    std::copy_n(colors + x - left, length, line + x);
                else
                    blend(line + x, length, colors + x - left, share);
        }
    }
    return true;
}

bool Drawing::isVeil() const {
    constexpr int MOST_POINTS = 20; // of a rectangle with round corners
    if (_parts.size() != 1)
        return false;
    const auto &[path, brush, pen] = _parts.front();
    return brush.style() == Qt::SolidPattern && brush.color().alpha() < 255 && pen.style() == Qt::NoPen &&
           path.elementCount() <= MOST_POINTS;
}

bool Drawing::covers(QPointF point) const {
    return _box.contains(point) && std::any_of(_parts.begin(), _parts.end(), [&](const Part &part) {
               if (part.brush != Qt::NoBrush && part.path.contains(point))
                   return true;
               return part.pen.style() != Qt::NoPen && outline(part.path, part.pen).contains(point);
           });
}
