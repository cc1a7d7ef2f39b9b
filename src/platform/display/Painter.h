#pragma once
#include "platform/display/DrawList.h"

#include <QPainter>

class PictureAlbum;

// Paints a list into a picture of 32 bits a pixel.
class Painter {
public:
    enum class Pictures { Keep, Forget };

    // The album is for what is kept, and may be left out.
    explicit Painter(QImage &target, Pictures pictures = Pictures::Keep, PictureAlbum *album = nullptr);
    // Only what lies in this part, over what is there already or on a ground of this colour.
    void paint(DrawList &list, QRect part, QColor ground = {}, QPoint origin = {});

private:
    void paint(DrawEntry &entry, const QRegion &open, QPoint origin);
    // Whether the entry has one now.
    bool takePicture(DrawEntry &entry);
    void paintDirectly(DrawEntry &entry, QRect part, QPoint place);
    // False when a picture of it does not pay off.
    bool paintStandIn(DrawEntry &entry, QRect part, QPoint place);

    QImage &_target;
    QPainter _painter;
    const Pictures _pictures;
    PictureAlbum *const _album;
};
