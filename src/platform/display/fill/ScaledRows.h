#pragma once
#include <QImage>
#include <vector>

// The rows of a picture in another size, each pixel mixed from the four that are next to its place.
class ScaledRows {
public:
    // Of the scaled picture, only so many columns from this one on. Its pixels are premultiplied or opaque.
    ScaledRows(const QImage &picture, QSize size, int first, int count);

    // Until the next call.
    const QRgb *row(int y);

private:
    const QImage &_picture;
    const double _rowsForOne;
    // For each pixel of a row: the left one of two, and how much the right one counts.
    std::vector<int> _columns, _shares;
    std::vector<QRgb> _between, _row;
};
