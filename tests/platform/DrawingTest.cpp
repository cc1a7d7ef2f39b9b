/*
 * Compares two ways to put a Drawing on a picture: paintInto, which fills the pixels itself, and
 * paint, which goes through QPainter. The first test draws the same shapes both ways under several
 * transforms and bounds the difference byte by byte. The others probe shapes where a filling
 * routine easily goes wrong, and lines without a width.
 */
#include "platform/display/Drawing.h"
#include "platform/display/rectangle.h"

#include <gtest/gtest.h>
#include <QPainter>

namespace {

constexpr QRect PART(13, 7, 60, 70); // of the picture, the rest stays as it is

QLinearGradient slope() {
    QLinearGradient gradient(10, 0, 50, 30);
    // The middle stop is partly transparent, so the colours between stops differ in alpha as well.
    gradient.setStops({{0, Qt::red}, {0.4, QColor(255, 255, 0, 90)}, {1, Qt::blue}});
    return gradient;
}

QRadialGradient light() {
    QRadialGradient gradient(30, 30, 25);
    gradient.setStops({{0, Qt::white}, {1, Qt::transparent}});
    // Colour and alpha are interpolated apart. Qt::transparent is black, so halfway out the light
    // is a grey at half alpha, where the default mode would give white at half alpha.
    gradient.setInterpolationMode(QGradient::ComponentInterpolation);
    return gradient;
}

// The outline crosses itself and winds twice round the middle, so the odd-even rule leaves a hole
// there and the winding rule fills it.
QPainterPath star(Qt::FillRule rule) {
    QPainterPath path;
    path.addPolygon(QPolygonF({{30, 0}, {48, 55}, {0, 20}, {60, 20}, {12, 55}, {30, 0}}));
    path.setFillRule(rule);
    return path;
}

} // namespace

TEST(DrawingTest, itsOwnFillingLooksLikeThatOfThePainter) {
    QPainterPath wave;
    wave.cubicTo(20, 90, 40, -60, 60, 40);
    const std::tuple<const char *, QPainterPath, QBrush, QPen> drawings[]{
        {"round corners", rectangle({5, 5, 50, 40}, 12), QColor(0, 90, 0, 128), Qt::NoPen},
        {"star with a hole", star(Qt::OddEvenFill), Qt::darkCyan, Qt::NoPen},
        {"full star", star(Qt::WindingFill), slope(), QPen(Qt::black, 3)},
        {"light", rectangle({-50, -50, 200, 200}), light(), Qt::NoPen},
        {"line", wave, Qt::NoBrush, QPen(slope(), 5, Qt::DashLine, Qt::RoundCap, Qt::RoundJoin)},
    };
    // Unchanged, then stretched with a shift by fractions of a pixel, then turned by 33 degrees,
    // so that straight edges also run aslant.
    const QTransform places[]{{}, QTransform(1.3, 0, 0, 0.8, 4.25, 9.5), QTransform().translate(40, 3).rotate(33)};
    for (const auto &[name, path, brush, pen] : drawings)
        for (const QTransform &place : places) {
            SCOPED_TRACE(name);
            Drawing drawing;
            drawing.add(path, brush, pen);
            QImage filled(80, 90, QImage::Format_ARGB32_Premultiplied);
            filled.fill(QColor(200, 180, 160));
            // Copied after the background is filled and before anything is drawn, so both pictures
            // start out alike.
            QImage painted = filled.copy();
            ASSERT_TRUE(drawing.paintInto(filled, PART, place));
            QPainter painter(&painted);
            painter.setRenderHint(QPainter::Antialiasing);
            // The clip has to be set before the transform: afterwards the painter would transform
            // PART too, while paintInto takes it in pixels of the picture.
            painter.setClipRect(PART);
            painter.setTransform(place);
            drawing.paint(painter);
            painter.end();

            int sum = 0, greatest = 0;
            // Runs over all 80 * 90 * 4 = 28,800 bytes, those outside PART included. The mean
            // finds a shape that is slightly off everywhere, the greatest difference a few pixels
            // that are badly wrong.
            for (qsizetype i = 0; i < filled.sizeInBytes(); ++i) {
                const int difference = std::abs(filled.constBits()[i] - painted.constBits()[i]);
                sum += difference;
                greatest = std::max(greatest, difference);
            }
            EXPECT_LT(double(sum) / double(filled.sizeInBytes()), 0.5);
            EXPECT_LT(greatest, 40) << "at an edge";
        }
}

TEST(DrawingTest, fillsWhateverLiesOnItsEdgesAndBeyondThem) {
    constexpr double FAR_AWAY = 1e12;
    QPainterPath rings, leaning;
    rings.addRect(0, 0, 8, 8);
    rings.addRect(2, 2, 4, 4);
    // Copied before the winding rule is set, so hole keeps the default odd-even rule. Both
    // rectangles run the same way round, which gives the middle a winding of 2 in rings.
    QPainterPath hole = rings;
    rings.setFillRule(Qt::WindingFill);
    // The upper edge drops by 1e-300 over a width of 18. Its width per height is 1.8e301, far
    // beyond what an integer or a float can hold.
    leaning.addPolygon(QPolygonF({{-9, 0}, {9, 1e-300}, {9, 9}, {-9, 9}}));
    // The thin shapes cover a quarter of pixel (3, 3), and 0.25 * 255 = 63.75 rounds to 64.
    // "Above" ends at y = 0 and "to the right" begins at x = 8, so they touch the picture without
    // entering it.
    const struct {
        const char *name;
        QPainterPath path;
        int inTheMiddle; // alpha
    } cases[]{
        {"nothing", {}, 0},
        {"flat", rectangle({0, 3, 8, 0}), 0},
        {"above", rectangle({0, -9, 8, 9}), 0},
        {"to the right", rectangle({8, 0, 8, 8}), 0},
        {"huge", rectangle({-FAR_AWAY, -FAR_AWAY, 2 * FAR_AWAY, 2 * FAR_AWAY}), 255},
        {"all but level", leaning, 255},
        {"thin, across", rectangle({0, 3.25, 8, 0.25}), 64},
        {"thin, down", rectangle({3.5, 0, 0.25, 8}), 64},
        {"twice round", rings, 255},
        {"with a hole", hole, 0},
    };
    for (const auto &[name, path, inTheMiddle] : cases) {
        Drawing drawing;
        drawing.add(path, Qt::black);
        QImage picture(8, 8, QImage::Format_ARGB32_Premultiplied);
        picture.fill(Qt::transparent);
        // The given part reaches beyond the picture on all sides, so paintInto has to keep to the
        // picture's own 8 by 8 pixels.
        ASSERT_TRUE(drawing.paintInto(picture, {-20, -20, 100, 100}, {}));
        EXPECT_EQ(qAlpha(picture.pixel(3, 3)), inTheMiddle) << name;
    }
}

TEST(DrawingTest, aLineWithoutAWidthIsNone) {
    Drawing drawing;
    // QPainter draws a pen of width 0 as a line one pixel wide; a Drawing takes it as no line. The
    // point (2, 3) asked for below lies right on the outline.
    drawing.add(rectangle({2, 2, 4, 4}), Qt::NoBrush, QPen(Qt::black, 0));
    EXPECT_TRUE(drawing.paintedBox().isNull());
    EXPECT_FALSE(drawing.covers({2, 3}));
}
