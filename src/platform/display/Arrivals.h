#pragma once
#include "platform/display/PictureAlbum.h"

#include <QRegion>

// Lets a new screen be painted from top to bottom in a few frames, over what was there before, when none of them has
// time for all of it.
class Arrivals {
public:
    // Of the parts that have changed, and of those that still wait, the ones to paint now.
    std::vector<QRect> choose(DrawList &list, const std::vector<QRect> &changed, QSize frame, PictureAlbum &album);
    // All of them.
    std::vector<QRect> finish(DrawList &list, const std::vector<QRect> &changed);
    bool areOver() const { return _waiting.isEmpty(); }

private:
    QRegion _waiting;
};
