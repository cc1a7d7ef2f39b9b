/*
 * Makes a node out of a drawing, which answers for its size, its painting and the points it
 * covers, so that these agree.
 */
#pragma once
#include "platform/display/Drawing.h"
#include "platform/display/Node.h"

// Shows a drawing. A touch on it is one on its parent.
class Shape final : public Node {
public:
    Shape() = default;
    explicit Shape(const Drawing &drawing)
        : _drawing(drawing) {}

    void draw(QPainterPath path, QBrush brush, QPen pen = Qt::NoPen);
    void clear();

    QRectF box() const override { return _drawing.box(); }
    QRectF paintedBox(const QTransform &transform) const override { return _drawing.paintedBox(transform); }
    void paint(QPainter &painter) const override { _drawing.paint(painter); }
    bool paintInto(QImage &picture, QRect part, const QTransform &transform) const override {
        return _drawing.paintInto(picture, part, transform);
    }
    bool covers(QPointF point) const override { return _drawing.covers(point); }
    // hit() of the parent then finds the shape but returns the parent, or looks further behind if
    // the parent takes no touches.
    bool isTouchTarget() const override { return false; }

private:
    Drawing _drawing;
};
