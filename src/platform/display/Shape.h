#pragma once
#include "platform/display/Node.h"

#include <QBrush>
#include <QPainterPath>
#include <QPen>

// Paths that are filled, outlined or both. A touch on it is one on its parent.
class Shape final : public Node {
public:
    struct Part {
        QPainterPath path;
        QBrush brush;
        QPen pen = Qt::NoPen;
    };
    void draw(QPainterPath path, QBrush brush, QPen pen = Qt::NoPen);
    void clear();

    QRectF box() const override { return _box; }
    void paint(QPainter &painter) const override;
    bool covers(QPointF point) const override;
    bool isTouchTarget() const override { return false; }

private:
    std::vector<Part> _parts;
    QRectF _box;
};
