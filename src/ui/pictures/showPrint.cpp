/*
 * Draws shadow, paper and picture in this order, each over the one before.
 */
#include "ui/pictures/showPrint.h"

#include "platform/display/Bitmap.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"

void showPrint(Node &holder, const QImage &picture, QSizeF room) {
    constexpr double BORDER = 8, RADIUS = 5, SHADOW = 10;
    // A picture of 400 x 200 in a room of 100 x 100 becomes 100 x 50. The border comes on top of
    // that, so the paper is 116 x 66.
    const QSizeF size = QSizeF(picture.size()).scaled(room, Qt::KeepAspectRatio);
    const QRectF place({-size.width() / 2, -size.height() / 2}, size);
    const QRectF paper = place.adjusted(-BORDER, -BORDER, BORDER, BORDER);
    holder.removeChildren();
    const auto sheet = holder.addNew<Shape>();
    sheet->draw(rectangle(paper.translated(0, SHADOW), RADIUS), QColor(18, 3, 11, 115));
    sheet->draw(rectangle(paper, RADIUS), Qt::white);
    const auto print = holder.addNew<Bitmap>();
    print->setPicture(picture, size);
    print->x = place.x();
    print->y = place.y();
}
