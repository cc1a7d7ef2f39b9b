/*
 * Puts a fresh bitmap into the holder, so a late picture for the removed one changes nothing.
 */
#include "ui/pictures/intoHolder.h"

#include "platform/display/Bitmap.h"
#include "util/whileExists.h"

PictureManager::Callback intoHolder(Node &holder, QSizeF size) {
    holder.removeChildren();
    return whileExists(*holder.addNew<Bitmap>(),
                       [size](Bitmap &view, const QImage &picture) { view.setPicture(picture, size); });
}
