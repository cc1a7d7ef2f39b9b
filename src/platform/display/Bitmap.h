#pragma once
#include "platform/display/Node.h"

// Shows a picture at a given size. The picture is shared, and copied only when its pixels are of another kind than
// those of the display.
class Bitmap final : public Node {
public:
    Bitmap() = default;
    explicit Bitmap(const QImage &picture) { setPicture(picture, picture.size()); }

    const QImage &picture() const { return _picture; }
    void setPicture(const QImage &picture, QSizeF size);
    using Node::picture;

    QRectF box() const override { return {QPointF(), _size}; }
    void paint(QPainter &painter) const override;
    bool paintInto(QImage &target, QRect part, const QTransform &transform) const override;
    bool isTouchTarget() const override { return false; }

private:
    QImage pictureFor(QSize shown) const;

    QImage _picture;
    mutable QImage _smaller; // the same in the size in which it was shown last
    QSizeF _size;
};
