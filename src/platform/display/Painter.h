#pragma once
#include "platform/display/DrawList.h"

#include <QPainter>

// What a node looked like when it was last drawn, so that it need not be drawn again when it only moves.
struct NodePicture {
    QImage image;
    DrawEntry entry; // that it shows
    quint64 lastFrame = 0;
};

// Draws entries into a picture of 32 bits a pixel.
class Painter {
public:
    explicit Painter(QImage &target);
    // Only what lies in this part, over what is there already.
    void draw(const DrawList &list, QRect part);
    void fill(QRect part, QColor color);

private:
    void draw(const DrawEntry &entry, QRect part);
    void drawDirectly(const DrawEntry &entry, QRect part);

    QImage &_target;
    QPainter _painter;
};
