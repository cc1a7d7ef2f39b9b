#pragma once
#include "platform/display/DrawList.h"

#include <QPainter>

// Paints a list into a picture of 32 bits a pixel.
class Painter {
public:
    enum class Pictures { Keep, Forget };

    explicit Painter(QImage &target, Pictures pictures = Pictures::Keep);
    // Only what lies in this part, over what is there already or on a ground of this colour.
    void paint(DrawList &list, QRect part, QColor ground = {}, QPoint origin = {});

private:
    void paint(DrawEntry &entry, const QRegion &open, QPoint origin);
    // Whether the entry has one now.
    bool takePicture(DrawEntry &entry);
    void paintDirectly(DrawEntry &entry, QRect part, QPoint place);

    QImage &_target;
    QPainter _painter;
    const Pictures _pictures;
};
