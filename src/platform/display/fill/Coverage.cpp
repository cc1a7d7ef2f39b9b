/*
 * Turns an outline into rows of coverage. `begin` cuts the outline into straight edges, clips them
 * to the part and sorts them by their tops. `next` then takes the edges that touch a row, notes in
 * `_changes` how coverage differs from pixel to pixel, and sums this up from left to right into
 * runs. Summing clears what it reads, so `_changes` and `_changed` are all 0 between rows. Runs
 * hold until `next` or `begin` is called again.
 */
#include "platform/display/fill/Coverage.h"

#include <bit>
#include <cmath>

// Outlines that overlap give more than one turn. With the alternating rule 1.5 turns fold back to
// 0.5, which gives 128; without it they are cut to 1, which gives 255.
inline quint8 Coverage::share(float turns) const {
    turns = std::abs(turns);
    if (_alternates) {
        turns = std::fmod(turns, 2.F);
        turns = std::min(turns, 2 - turns);
    }
    return quint8(std::min(turns, 1.F) * 255 + 0.5F);
}

void Coverage::begin(const QPainterPath &path, const QTransform &transform, QRect part) {
    _part = part;
    _alternates = path.fillRule() == Qt::OddEvenFill;
    // Two more than the width, as rounding can put an edge exactly on the right border: `cross`
    // then adds to the cell there and to the one after it.
    _changes.resize(size_t(part.width()) + 2); // all that was in it is 0 again
    _changed.resize(_changes.size() / 64 + 1);
    if (_runs.size() < size_t(part.width()))
        _runs.resize(size_t(part.width()));
    _edges.clear();
    _crossing.clear();
    _nextEdge = 0;
    _row = -1;
    _endOfSameRows = 0;

    const QTransform toPart = transform * QTransform::fromTranslate(-part.x(), -part.y());
    const auto pointAt = [&](int i) { return toPart.map(QPointF(path.elementAt(i))); };
    QPointF start, last; // of an outline, which is closed in any case
    for (int i = 0; i < path.elementCount(); ++i) {
        const QPointF point = pointAt(i);
        if (path.elementAt(i).isCurveTo()) {
            const QPointF second = pointAt(++i), end = pointAt(++i);
            addCurve(last, point, second, end);
            last = end;
        } else {
            const bool isNew = path.elementAt(i).isMoveTo();
            // A new outline first closes the former one with a line to its start. For the very
            // first one both points are 0, and `addEdge` drops that line.
            addEdge(last, isNew ? start : point);
            last = point;
            if (isNew)
                start = point;
        }
    }
    addEdge(last, start);
    std::ranges::sort(_edges, {}, &Edge::top);
}

void Coverage::addCurve(QPointF begin, QPointF first, QPointF second, QPointF end) {
    constexpr double OFF = 0.1; // pixels at most from the curve to its lines
    const QPointF bend = begin - 2 * first + second, laterBend = first - 2 * second + end;
    const double most = std::max(std::hypot(bend.x(), bend.y()), std::hypot(laterBend.x(), laterBend.y()));
    // The distance shrinks with the square of the count. If `most` is 10, this is the root of 75,
    // so 9 lines. At 1000 lines it stops, even if they are further off.
    const int count = std::clamp(int(std::ceil(std::sqrt(0.75 * most / OFF))), 1, 1000);
    const QPointF cubic = end - begin + 3 * (first - second), square = 3 * bend, linear = 3 * (first - begin);
    QPointF last = begin;
    for (int i = 1; i <= count; ++i) {
        const double way = double(i) / count;
        const QPointF next = i == count ? end : ((cubic * way + square) * way + linear) * way + begin;
        addEdge(last, next);
        last = next;
    }
}

void Coverage::addEdge(QPointF from, QPointF to) {
    const float direction = from.y() < to.y() ? 1 : -1;
    if (direction < 0)
        std::swap(from, to);
    const double top = std::max(from.y(), 0.), bottom = std::min(to.y(), double(_part.height()));
    constexpr double FLAT = 1e-6; // covers nothing that could be seen, and its slope may be too much for a number
    // An edge wholly to the right changes no pixel here, but one to the left stays, as it covers
    // all pixels right of it. One from (0, -2) to (4, 2) is clipped to begin at y 0 with x 2.
    if (bottom - top < FLAT || std::min(from.x(), to.x()) >= _part.width())
        return;
    const double slope = (to.x() - from.x()) / (to.y() - from.y());
    _edges.push_back({float(top), float(bottom), float(from.x() + (top - from.y()) * slope), float(slope), direction});
}

bool Coverage::next() {
    if (_row + 1 < _endOfSameRows) {
        ++_row;
        return true;
    }
    _runCount = 0;
    while (_runCount == 0) {
        ++_row;
        if (_crossing.empty()) {
            if (_nextEdge == _edges.size())
                return false;
            _row = std::max(_row, int(_edges[_nextEdge].top));
        }
        for (; _nextEdge < _edges.size() && _edges[_nextEdge].top < float(_row + 1); ++_nextEdge)
            _crossing.push_back(_edges[_nextEdge]);
        auto left = _crossing.begin();
        for (const Edge &edge : _crossing) {
            cross(edge);
            if (edge.bottom > float(_row + 1))
                *left++ = edge;
        }
        _crossed = _crossing.size();
        _crossing.erase(left, _crossing.end());
        gatherRuns();
    }
    _endOfSameRows = endOfSameRows();
    return true;
}

// A row repeats only if all its edges are upright and span it fully. With edges from 2.5 to 9.25,
// row 2 stands alone, row 3 also serves for rows 4 to 8, and row 9 is computed anew.
int Coverage::endOfSameRows() const {
    float end = _nextEdge < _edges.size() ? _edges[_nextEdge].top : float(_part.height());
    for (const Edge &edge : _crossing) {
        if (edge.slope != 0 || edge.top > float(_row))
            return _row;
        end = std::min(end, edge.bottom);
    }
    return _crossing.size() == _crossed ? int(end) : _row; // or one has ended in this row
}

// All pixels right of an edge are covered by its height in the row. Those that it crosses are by the part of them that
// lies right of it.
void Coverage::cross(const Edge &edge) {
    const float top = std::max(edge.top, float(_row)), bottom = std::min(edge.bottom, float(_row + 1));
    const float height = (bottom - top) * edge.direction;
    const float begin = edge.x + (top - edge.top) * edge.slope, end = edge.x + (bottom - edge.top) * edge.slope;
    const float left = std::min(begin, end), right = std::max(begin, end);
    const int pixel = int(left);
    if (left < 0 || right > float(_part.width()) || right > float(pixel + 1))
        return crossMany(left, right, height);
    // What lies left of the edge in this pixel is made up for in the next one. With height 1 from
    // x 3.2 to 3.6, pixel 3 gets 0.6 and pixel 4 another 0.4, so the full height counts from there
    // on.
    const float beside = height * ((left + right) / 2 - float(pixel));
    add(pixel, height - beside);
    add(pixel + 1, beside);
}

void Coverage::crossMany(float left, float right, float height) {
    const float width = float(_part.width());
    if (left >= width)
        return;
    if (right <= 0)
        return add(0, height);
    const float steepness = height / (right - left); // not used where this is nothing
    if (left < 0) {
        add(0, -left * steepness);
        height += left * steepness;
        left = 0;
    }
    if (right > width) {
        height -= (right - width) * steepness;
        right = width;
    }

    const int first = int(left), beyond = int(right);
    // An edge that ends exactly on a pixel border does not enter the pixel after it: 5.0 gives 4,
    // but 5.2 gives 5. So `last + 1` stays within the width.
    const int last = std::max(first, float(beyond) < right ? beyond : beyond - 1);
    if (first == last) {
        const float beside = height * ((left + right) / 2 - float(first));
        add(first, height - beside);
        return add(first + 1, beside);
    }
    const float inFirst = float(first + 1) - left, inLast = right - float(last);
    // A triangle is covered in the first pixel, and one is missing in the last. With height 1 from
    // x 0.5 to 2.5 the pixels are covered by 0.0625, 0.5 and 0.9375, then by 1. Only the
    // differences are added.
    float covered = steepness * inFirst * inFirst / 2;
    add(first, covered);
    float former = covered;
    for (int cell = first + 1; cell < last; ++cell) {
        covered = steepness * (inFirst + float(cell - first) - 0.5F);
        add(cell, covered - former);
        former = covered;
    }
    covered = height - steepness * inLast * inLast / 2;
    add(last, covered - former);
    add(last + 1, height - covered);
}

void Coverage::gatherRuns() {
    const int width = _part.width();
    Run *run = _runs.data();
    float turns = 0;
    int begin = 0;
    quint8 current = 0;
    const auto end = [&](int x) {
        if (current > 0 && x > begin)
            *run++ = {_part.left() + begin, x - begin, current};
        begin = x;
    };
    for (size_t word = 0; word < _changed.size(); ++word)
        for (quint64 bits = std::exchange(_changed[word], 0); bits; bits &= bits - 1) {
            const int x = int(word) * 64 + std::countr_zero(bits);
            turns += std::exchange(_changes[size_t(x)], 0);
            const quint8 next = share(turns);
            // A change too small to alter the rounded share does not split a run.
            if (next == current)
                continue;
            end(std::min(x, width));
            current = next;
        }
    end(width);
    _runCount = size_t(run - _runs.data());
}
