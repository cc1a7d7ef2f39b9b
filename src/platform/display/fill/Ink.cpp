/*
 * Works out the colours of a brush for the pixels of a picture. A gradient becomes a ramp of
 * premultiplied colours once, in the constructor, along with a transform from the drawing to
 * places on that ramp. `place` joins this with the way from the drawing to the picture, after
 * which a pixel's colour is found by stepping along the ramp and looking it up. `canBe` has to
 * approve the brush first, and `place` has to come before `color` and `row`.
 */
#include "platform/display/fill/Ink.h"

#include "platform/display/fill/manyAtOnce.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int LAST = 1023; // of the colours of a ramp
constexpr float FULL = 255;

struct Channels { // up to FULL
    float alpha, red, green, blue;
};

// Premultiplied ones are mixed as they are, others get their weight only after mixing. Halfway
// from opaque red to fully transparent blue, the first way gives red 127.5 and no blue, the second
// gives 63.75 of both.
Channels channelsOf(const QColor &color, bool arePremultiplied) {
    const float weight = arePremultiplied ? color.alphaF() * FULL : FULL;
    return {color.alphaF() * FULL, color.redF() * weight, color.greenF() * weight, color.blueF() * weight};
}

// The colours from one to another, premultiplied in the end.
MANY_AT_ONCE void mix(Channels from, Channels to, bool arePremultiplied, QRgb *colors, int count) {
    for (int i = 0; i < count; ++i) {
        const float share = float(i) / float(count);
        const auto mixed = [share](float first, float second) { return first + (second - first) * share; };
        const float alpha = mixed(from.alpha, to.alpha), weight = arePremultiplied ? 1 : alpha / FULL;
        const auto channel = [&](float first, float second) { return QRgb(int(mixed(first, second) * weight + 0.5F)); };
        colors[i] = QRgb(int(alpha + 0.5F)) << 24 | channel(from.red, to.red) << 16 |
                    channel(from.green, to.green) << 8 | channel(from.blue, to.blue);
    }
}

// Each stretch goes from the former stop up to just before the next one; a stop at 0.5 begins at
// entry 512. Before the first stop and after the last one their own colours go on. Two stops at
// the same place leave an empty stretch between them, which makes a hard edge.
std::vector<QRgb> rampOf(const QGradient &gradient) {
    const bool arePremultiplied = gradient.interpolationMode() == QGradient::ColorInterpolation;
    std::vector<QRgb> ramp(LAST + 1);
    const QGradientStops stops = gradient.stops();
    Channels former = channelsOf(stops.front().second, arePremultiplied);
    int begin = 0;
    const auto goTo = [&](const Channels &next, int end) {
        mix(former, next, arePremultiplied, ramp.data() + begin, end - begin);
        former = next;
        begin = end;
    };
    for (const auto &[place, color] : stops)
        goTo(channelsOf(color, arePremultiplied), int(std::ceil(place * LAST)));
    goTo(former, LAST + 1);
    return ramp;
}

// The places on the ramp for the pixels of a row.
MANY_AT_ONCE void findAlong(std::vector<QRgb> &row, double begin, double step) {
    // The half makes the cut to a whole number round to the nearest entry. Places off the ramp are
    // clamped to its ends, which is how the gradient goes on beyond them.
    const float first = float(begin) + 0.5F, way = float(step);
    const int count = int(row.size());
    QRgb *const places = row.data();
    for (int i = 0; i < count; ++i) {
        const float place = first + float(i) * way;
        places[i] = QRgb(int(std::min(std::max(place, 0.F), float(LAST))));
    }
}

// The place is the distance from the middle, so it needs a limit only at the outer end.
MANY_AT_ONCE void findOutwards(std::vector<QRgb> &row, QPointF begin, QPointF step) {
    const float firstX = float(begin.x()), firstY = float(begin.y()), wayX = float(step.x()), wayY = float(step.y());
    const int count = int(row.size());
    QRgb *const places = row.data();
    for (int i = 0; i < count; ++i) {
        const float x = firstX + float(i) * wayX, y = firstY + float(i) * wayY;
        places[i] = QRgb(int(std::min(std::sqrt(x * x + y * y) + 0.5F, float(LAST))));
    }
}

} // namespace

// Clamping to the ramp fits only gradients that go on with their end colours. The constructor
// divides by the length of a straight one and by the radius of a round one, so neither may be 0.
bool Ink::canBe(const QBrush &brush) {
    if (brush.style() == Qt::SolidPattern)
        return true;
    const QGradient *const gradient = brush.gradient();
    if (!gradient || gradient->spread() != QGradient::PadSpread ||
        gradient->coordinateMode() != QGradient::LogicalMode || !brush.transform().isAffine())
        return false;
    if (gradient->type() == QGradient::LinearGradient) {
        const auto &linear = static_cast<const QLinearGradient &>(*gradient);
        return linear.start() != linear.finalStop();
    }
    if (gradient->type() != QGradient::RadialGradient)
        return false;
    const auto &radial = static_cast<const QRadialGradient &>(*gradient);
    return radial.focalPoint() == radial.center() && radial.focalRadius() == 0 && radial.radius() > 0;
}

Ink::Ink(const QBrush &brush) {
    const QGradient *const gradient = brush.gradient();
    if (!gradient) {
        _color = qPremultiply(brush.color().rgba());
        _isOpaque = qAlpha(_color) == 255;
        return;
    }
    _ramp = rampOf(*gradient);
    _isOpaque = std::ranges::all_of(_ramp, [](QRgb color) { return qAlpha(color) == 255; });
    _isRadial = gradient->type() == QGradient::RadialGradient;
    QTransform toRamp;
    if (_isRadial) {
        const auto &radial = static_cast<const QRadialGradient &>(*gradient);
        const double scale = LAST / radial.radius();
        toRamp =
            QTransform::fromTranslate(-radial.center().x(), -radial.center().y()) * QTransform::fromScale(scale, scale);
    } else {
        const auto &linear = static_cast<const QLinearGradient &>(*gradient);
        const QPointF start = linear.start(), way = linear.finalStop() - start;
        // Scaled so that the start lands on 0 and the final stop on `LAST`. From (10, 0) to (110,
        // 0) the step is 10.23, and a point at x 60 comes to 613.8 - 102.3 = 511.5, the middle.
        const QPointF step = way * LAST / QPointF::dotProduct(way, way);
        toRamp = {step.x(), 0, step.y(), 0, -QPointF::dotProduct(start, step), 0};
    }
    // The brush's own transform is undone first, since the gradient's points are given before it
    // applies.
    _toRamp = brush.transform().inverted() * toRamp;
}

void Ink::place(const QTransform &toPicture) {
    if (_ramp.empty())
        return;
    const QTransform fromPicture = toPicture.inverted() * _toRamp;
    _corner = fromPicture.map(QPointF(0.5, 0.5)); // the middle of the first pixel
    _across = {fromPicture.m11(), fromPicture.m12()};
    _down = {fromPicture.m21(), fromPicture.m22()};
    // Colours kept from an earlier placing would otherwise be handed out again by `row`.
    _row.clear();
}

// Leaves out x, so it holds for the whole row only if `isPlain`.
QRgb Ink::color(int y) const {
    if (_ramp.empty())
        return _color;
    return _ramp[size_t(std::clamp(_corner.x() + y * _down.x() + 0.5, 0., double(LAST)))];
}

// Needs a ramp, as the places found are looked up in it. If all rows are equal, a stretch within
// the last one computed is returned without computing it again.
const QRgb *Ink::row(int x, int y, int length) {
    if (hasEqualRows() && x >= _rowBegin && x + length <= _rowBegin + int(_row.size()))
        return _row.data() + x - _rowBegin;
    _rowBegin = x;
    _row.resize(size_t(length));
    const QPointF begin = _corner + x * _across + y * _down;
    _isRadial ? findOutwards(_row, begin, _across) : findAlong(_row, begin.x(), _across.x());
    // Until here the row holds places on the ramp, not colours.
    for (QRgb &color : _row)
        color = _ramp[color];
    return _row.data();
}
