#pragma once
#include <memory>
#include <QBrush>
#include <QImage>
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
    // Of what can be seen, in the units of the transform's other side.
    QRectF paintedBox(const QTransform &transform = {}) const;

    void paint(QPainter &painter) const;
    // The same without a painter, several times as quickly, into this part of a picture of 32 bits a pixel that shares
    // them with no other.
    // False when it has something that only a painter can paint.
    bool paintInto(QImage &picture, QRect part, const QTransform &transform) const;
    // Whether something is drawn here; a transparent fill counts.
    bool covers(QPointF point) const;

private:
    struct Fills;

    QList<Part> _parts;
    QRectF _box, _paintedBox;
    std::shared_ptr<Fills> _fills; // made at the first use
};
