#pragma once
#include <QBrush>
#include <QList>
#include <QPainterPath>
#include <QPen>

class QPainter;

// Paths that are filled, outlined or both. Copies share them.
class Drawing {
public:
    struct Part {
        QPainterPath path;
        QBrush brush;
        QPen pen;
    };
    void add(QPainterPath path, QBrush brush, QPen pen = Qt::NoPen);
    const QList<Part> &parts() const { return _parts; }
    // Of all paths with their lines.
    QRectF box() const { return _box; }
    // Of what can be seen.
    QRectF paintedBox() const { return _paintedBox; }

    void paint(QPainter &painter) const;
    // Whether something is drawn here; a transparent fill counts.
    bool covers(QPointF point) const;

private:
    QList<Part> _parts;
    QRectF _box, _paintedBox;
};
