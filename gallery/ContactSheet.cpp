/*
 * Lays pictures out in rows, then paints them with their captions on a sheet just large enough.
 * All places are found first, because the image needs its size before painting can start.
 */
#include "gallery/ContactSheet.h"

#include <QPainter>

QImage ContactSheet::picture(QColor ground) const {
    constexpr int WIDTH = 1600, GAP = 16, CAPTION = 22;
    const QFontMetrics metrics{QFont()};

    // From left to right in rows.
    std::vector<QPoint> places;
    QSize size(0, 0);
    int x = GAP, y = GAP, rowHeight = 0;
    for (const auto &[picture, caption] : _entries) {
        const int width = std::max(picture.width(), metrics.horizontalAdvance(caption));
        // The first picture of a row stays even when it is too wide, since x is still GAP there;
        // the sheet then grows beyond WIDTH. Otherwise an empty row would be left above it.
        if (x > GAP && x + width + GAP > WIDTH) {
            x = GAP;
            y += std::exchange(rowHeight, 0) + GAP;
        }
        places.emplace_back(x, y);
        rowHeight = std::max(rowHeight, picture.height() + CAPTION);
        x += width + GAP;
        // x already includes the gap on the right: a first picture 300 wide makes it 16 + 300 + 16
        // = 332.
        size = size.expandedTo({x, y + rowHeight + GAP});
    }

    QImage sheet(size, QImage::Format_RGB32);
    sheet.fill(ground.darker(120));
    QPainter painter(&sheet);
    painter.setPen(ground.lightness() < 128 ? Qt::white : Qt::black);
    for (size_t i = 0; i < _entries.size(); ++i) {
        const auto &[picture, caption] = _entries[i];
        painter.drawImage(places[i], picture);
        painter.drawText(places[i] + QPoint(0, picture.height() + metrics.ascent() + 3), caption);
    }
    return sheet;
}
