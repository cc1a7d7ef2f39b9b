#include "platform/display/Drawing.h"
#include "platform/display/rectangle.h"

#include <gtest/gtest.h>
#include <QPainter>

namespace {

constexpr QRect PART(13, 7, 60, 70); // of the picture, the rest stays as it is

QLinearGradient slope() {
    QLinearGradient gradient(10, 0, 50, 30);
    gradient.setStops({{0, Qt::red}, {0.4, QColor(255, 255, 0, 90)}, {1, Qt::blue}});
    return gradient;
}

QRadialGradient light() {
    QRadialGradient gradient(30, 30, 25);
    gradient.setStops({{0, Qt::white}, {1, Qt::transparent}});
    gradient.setInterpolationMode(QGradient::ComponentInterpolation);
    return gradient;
}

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
    const QTransform places[]{{}, QTransform(1.3, 0, 0, 0.8, 4.25, 9.5), QTransform().translate(40, 3).rotate(33)};
    for (const auto &[name, path, brush, pen] : drawings)
        for (const QTransform &place : places) {
            SCOPED_TRACE(name);
            Drawing drawing;
            drawing.add(path, brush, pen);
            QImage filled(80, 90, QImage::Format_ARGB32_Premultiplied);
            filled.fill(QColor(200, 180, 160));
            QImage painted = filled.copy();
            ASSERT_TRUE(drawing.paintInto(filled, PART, place));
            QPainter painter(&painted);
            painter.setRenderHint(QPainter::Antialiasing);
            painter.setClipRect(PART);
            painter.setTransform(place);
            drawing.paint(painter);
            painter.end();

            int sum = 0, greatest = 0;
            for (qsizetype i = 0; i < filled.sizeInBytes(); ++i) {
                const int difference = std::abs(filled.constBits()[i] - painted.constBits()[i]);
                sum += difference;
                greatest = std::max(greatest, difference);
            }
            EXPECT_LT(double(sum) / double(filled.sizeInBytes()), 0.5);
            EXPECT_LT(greatest, 40) << "at an edge";
        }
}
