/*
 * Empties the holder at once and fills its new bitmap when the poster has been loaded.
 */
#include "ui/pictures/showArtwork.h"

#include "logic/pictures/PictureManager.h"
#include "platform/display/Bitmap.h"
#include "util/whileExists.h"

void showArtwork(Node &holder, const Movie &movie, QSizeF covered, std::optional<QSize> mostPixels) {
    holder.removeChildren();
    PictureManager::loadArtwork(
        movie, whileExists(*holder.addNew<Bitmap>(), [=](Bitmap &poster, const QImage &picture) {
            // Expanding fills the whole area and may go beyond it: 300 x 400 over 200 x 200
            // becomes 200 x 266.7, placed at -100 and -133.3.
            const QSizeF size = QSizeF(picture.size()).scaled(covered, Qt::KeepAspectRatioByExpanding);
            const bool isTooLarge = mostPixels && picture.width() > mostPixels->width();
            poster.setPicture(
                isTooLarge ? picture.scaled(*mostPixels, Qt::KeepAspectRatioByExpanding, Qt::SmoothTransformation)
                           : picture,
                size);
            poster.x = -size.width() / 2;
            poster.y = -size.height() / 2;
        }));
}
