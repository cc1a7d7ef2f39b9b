#pragma once
#include "platform/display/DrawList.h"

#include <unordered_map>

// Pictures of drawings that stood still lately, for all nodes that show the same drawing in the same size: another row
// of a list, or the next screen with the same buttons.
class PictureAlbum {
public:
    // The oldest ones go when there are more pixels than this.
    explicit PictureAlbum(qint64 mostPixels)
        : _mostPixels(mostPixels) {}

    // Gives the entry its picture, if there is one.
    bool find(DrawEntry &entry);
    void keep(const DrawEntry &entry);

private:
    struct Kept {
        std::shared_ptr<const void> look; // no other one has its address meanwhile
        QTransform shape;
        QRect covered;
        QImage picture;
        QRect solid;
        quint64 lastUse;
    };

    const qint64 _mostPixels;
    qint64 _pixels = 0;
    quint64 _uses = 0;
    std::unordered_multimap<const void *, Kept> _pictures;
};
