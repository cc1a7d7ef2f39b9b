/*
 * Loads a picture into a new holder, set 10 inside the frame; without a URL the holder stays
 * empty.
 */
#include "ui/screens/interstitials/showCover.h"

#include "ui/pictures/intoHolder.h"

void showCover(Node &frame, const QString &url) {
    constexpr double BORDER = 10, SIZE = 400;
    const auto holder = frame.addNew<Node>();
    holder->x = holder->y = BORDER;
    if (!url.isEmpty())
        PictureManager::loadImage(url, intoHolder(*holder, {SIZE, SIZE}));
}
