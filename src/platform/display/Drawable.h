#pragma once
#include <QRectF>
#include <QTransform>

class QImage;
class QPainter;

// What the painter knows of a node: the drawing of its own, which most nodes lack, without its children.
class Drawable {
public:
    Drawable() = default;
    virtual ~Drawable() = default;
    Drawable(const Drawable &) = delete;

    // In own units.
    virtual QRectF box() const { return {}; }
    virtual void paint(QPainter &) const {}
    // The same for what needs no painter, in this part of the picture. False when it does need one.
    virtual bool paintInto(QImage &, QRect part, const QTransform &) const { return false; }
    // Where the drawing leaves something to see once it is transformed, when that is not just the box.
    virtual QRectF paintedBox(const QTransform &transform) const { return transform.mapRect(box()); }
    // Another number for each look. No two drawings ever have the same.
    quint64 revision() const { return _revision; }

protected:
    // It looks different now.
    void contentChanged() { _revision = newRevision(); }

private:
    static quint64 newRevision() {
        static quint64 last = 0;
        return ++last;
    }

    quint64 _revision = newRevision();
};
