/*
 * Turns path data into a QPainterPath. PathReader takes one command after another from a
 * NumberScanner and keeps the current point, the start of the subpath and the last handle, from
 * which relative, closing and smooth commands work out their points. Arcs go to addArc, which
 * turns them into cubic curves. Bad data throws Unreadable, so no half path is returned.
 */
#include "platform/clips/svg/PathData.h"

#include "platform/clips/svg/NumberScanner.h"
#include "platform/clips/svg/Unreadable.h"

#include <cmath>
#include <numbers>
#include <QTransform>

namespace {

struct Arc {
    double radiusX, radiusY, turn;
    bool large, clockwise;
};

// Adds an arc from the current point to another one, as Bézier curves of a quarter turn at most.
void addArc(QPainterPath &path, Arc arc, QPointF to) {
    const QPointF from = path.currentPosition();
    // Nothing to draw, and half would be 0, by which across is divided.
    if (from == to)
        return;
    if (arc.radiusX == 0 || arc.radiusY == 0)
        return path.lineTo(to);

    // In units in which the ellipse is a circle of radius 1.
    QTransform fromCircle;
    // Points pass through the later call first: the circle is stretched, then turned by degrees.
    fromCircle.rotate(arc.turn);
    fromCircle.scale(std::abs(arc.radiusX), std::abs(arc.radiusY));
    const QTransform toCircle = fromCircle.inverted();
    QPointF start = toCircle.map(from), end = toCircle.map(to);
    double half = std::hypot(end.x() - start.x(), end.y() - start.y()) / 2;
    // With radii of 10 and points 40 apart, half is 2: the radii become 20, and setting half to 1
    // keeps the root below from a negative number.
    if (half > 1) { // too far apart: the ellipse grows until it reaches both
        fromCircle.scale(half, half);
        start /= half;
        end /= half;
        half = 1;
    }
    // across has length 1. The centre lies square to it, 0.8 from the middle when half is 0.6; the
    // two flags choose the side.
    const QPointF middle = (start + end) / 2, across = (end - start) / 2 / half;
    const double distance = std::sqrt(1 - half * half) * (arc.large == arc.clockwise ? -1 : 1);
    const QPointF center = middle + QPointF(-across.y(), across.x()) * distance;

    constexpr double FULL_TURN = 2 * std::numbers::pi;
    double angle = std::atan2(start.y() - center.y(), start.x() - center.x());
    double sweep = std::atan2(end.y() - center.y(), end.x() - center.x()) - angle;
    // Clockwise means rising angles, as y points down. From 170 to -170 degrees, -340 becomes 20.
    if (arc.clockwise && sweep < 0)
        sweep += FULL_TURN;
    if (!arc.clockwise && sweep > 0)
        sweep -= FULL_TURN;
    // The small tolerance keeps rounding from adding a curve: half a turn stays at 2.
    const int count = std::max(1, int(std::ceil(std::abs(sweep) / (FULL_TURN / 4) - 1e-9)));
    // The handle is about 0.5523 for a quarter turn. Its sign follows step, so both directions
    // share the code below.
    const double step = sweep / count, handle = 4. / 3 * std::tan(step / 4);
    for (int i = 1; i <= count; ++i, angle += step) {
        const QPointF a(std::cos(angle), std::sin(angle)), b(std::cos(angle + step), std::sin(angle + step));
        // The last curve ends on the given point itself, so rounding leaves no gap.
        path.cubicTo(fromCircle.map(center + a + QPointF(-a.y(), a.x()) * handle),
                     fromCircle.map(center + b - QPointF(-b.y(), b.x()) * handle),
                     i == count ? to : fromCircle.map(center + b));
    }
}

class PathReader {
public:
    explicit PathReader(QStringView data)
        : _scanner(data) {}

    QPainterPath read() {
        char command = 0;
        while (!_scanner.atEnd()) {
            // Without a letter the last command repeats. "m10,10 5,0" moves to (10, 10) and draws
            // a line to (15, 10).
            if (const char next = _scanner.letter())
                command = next;
            else if (command == 'M' || command == 'm') // further points after a move are lines
                command = command == 'M' ? 'L' : 'l';
            else if (!command || command == 'Z' || command == 'z')
                throw Unreadable{"a path has numbers without a command"};
            if (!_last && command != 'M' && command != 'm')
                throw Unreadable{"a path must begin with M"};
            // Set once for a segment, so all points of a relative curve count from its start.
            _origin = command >= 'a' ? _current : QPointF();
            addSegment(char(std::toupper(command)));
        }
        return _path;
    }

private:
    void addSegment(char command) {
        // Must be worked out before the points change: the handle (8, 3) at (10, 0) mirrors to
        // (12, -3).
        const QPointF mirrored = 2 * _current - _control;
        const char last = std::exchange(_last, command);
        switch (command) {
        case 'M':
            _path.moveTo(_current = _start = point());
            break;
        case 'Z':
            _path.closeSubpath();
            _current = _start;
            break;
        case 'L':
            _path.lineTo(_current = point());
            break;
        case 'H':
            _current.setX(_origin.x() + _scanner.number());
            _path.lineTo(_current);
            break;
        case 'V':
            _current.setY(_origin.y() + _scanner.number());
            _path.lineTo(_current);
            break;
        case 'C': {
            const QPointF first = point();
            _control = point();
            _path.cubicTo(first, _control, _current = point());
            break;
        }
        case 'S': {
            // Only a cubic curve just before leaves a handle to mirror; otherwise the current
            // point serves.
            const QPointF first = last == 'C' || last == 'S' ? mirrored : _current;
            _control = point();
            _path.cubicTo(first, _control, _current = point());
            break;
        }
        case 'Q':
            _control = point();
            _path.quadTo(_control, _current = point());
            break;
        case 'T':
            // Kept even when it is the current point, since a further T mirrors it.
            _control = last == 'Q' || last == 'T' ? mirrored : _current;
            _path.quadTo(_control, _current = point());
            break;
        case 'A': {
            Arc arc{};
            arc.radiusX = _scanner.number();
            arc.radiusY = _scanner.number();
            arc.turn = _scanner.number();
            // Flags may touch the next number, so number would read too far.
            arc.large = _scanner.flag();
            arc.clockwise = _scanner.flag();
            addArc(_path, arc, _current = point());
            break;
        }
        default:
            throw Unreadable{QString("a path has the unknown command ") + command};
        }
    }

    QPointF point() {
        // Read in a statement of its own, since C++ doesn't fix which operand of the sum is
        // evaluated first.
        const double x = _scanner.number();
        return _origin + QPointF(x, _scanner.number());
    }

    NumberScanner _scanner;
    QPainterPath _path;
    QPointF _current, _start, _control; // the last point, the first one of the subpath, the last handle of a curve
    QPointF _origin;                    // of the numbers that are read
    char _last = 0;
};

} // namespace

QPainterPath readPathData(QStringView data) {
    return PathReader(data).read();
}
