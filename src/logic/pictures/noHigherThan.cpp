/*
 * Shrinks only what exceeds the limit: 800 by 600 with a limit of 300 becomes 400 by 300.
 */
#include "logic/pictures/noHigherThan.h"

QImage noHigherThan(int height, const QImage &picture) {
    return picture.height() <= height ? picture
                                      : picture.scaled(picture.width() * height / picture.height(), height,
                                                       Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}
