/*
 * Scales a picture row by row, mixing first two of its rows into `_between` and then neighbouring
 * pixels of that into `_row`. Columns and their shares are the same for all rows, so the
 * constructor finds them once.
 */
#include "platform/display/fill/ScaledRows.h"

#include "platform/display/fill/manyAtOnce.h"

#include <algorithm>

namespace {

constexpr int ALL = 256; // of a share

struct Place {
    int pixel, share; // of the next one
};

// Where the middle of a scaled pixel lies.
Place placeOf(int scaled, double pixelsForOne, int length) {
    // Measured between the middles of pixels. From 4 pixels to 8, scaled pixel 3 lies at 3.5 * 0.5
    // - 0.5 = 1.25: pixel 1, with a share of 64 for pixel 2. At the last pixel the share is 0.
    const double place = std::clamp((scaled + 0.5) * pixelsForOne - 0.5, 0., double(length - 1));
    return {int(place), int((place - int(place)) * ALL)};
}

// Two channels at once, with room for products.
inline QRgb mixed(QRgb first, QRgb second, quint32 share) {
    constexpr quint32 CHANNELS = 0x00FF'00FF;
    // The weights add up to 256, so a product is at most 255 * 256 and does not run into the
    // channel above.
    const auto mixOf = [&](QRgb a, QRgb b) { return (a & CHANNELS) * (ALL - share) + (b & CHANNELS) * share; };
    return (mixOf(first, second) >> 8 & CHANNELS) | (mixOf(first >> 8, second >> 8) & ~CHANNELS);
}

MANY_AT_ONCE void mix(const QRgb *first, const QRgb *second, int share, QRgb *to, int count) {
    for (int i = 0; i < count; ++i)
        to[i] = mixed(first[i], second[i], quint32(share));
}

MANY_AT_ONCE void spread(const QRgb *from, const int *columns, const int *shares, QRgb *to, int count) {
    constexpr int SOME = 64;
    QRgb left[SOME], right[SOME];
    for (int begin = 0; begin < count; begin += SOME) {
        const int length = std::min(count - begin, SOME);
        for (int i = 0; i < length; ++i) {
            left[i] = from[columns[begin + i]];
            // For the last pixel this reads one further, which is why `_between` has an entry more
            // than the picture is wide.
            right[i] = from[columns[begin + i] + 1];
        }
        for (int i = 0; i < length; ++i)
            to[begin + i] = mixed(left[i], right[i], quint32(shares[begin + i]));
    }
}

} // namespace

// Keeps only a reference to the picture, which has to outlive this object.
ScaledRows::ScaledRows(const QImage &picture, QSize size, int first, int count)
    : _picture(picture)
    , _rowsForOne(double(picture.height()) / size.height())
    , _between(size_t(picture.width()) + 1)
    , _row(size_t(count)) {
    for (int x = first; x < first + count; ++x) {
        const auto [column, share] = placeOf(x, double(picture.width()) / size.width(), picture.width());
        _columns.push_back(column);
        _shares.push_back(share);
    }
}

const QRgb *ScaledRows::row(int y) {
    const auto [above, share] = placeOf(y, _rowsForOne, _picture.height());
    const auto line = [this](int row) {
        return reinterpret_cast<const QRgb *>(_picture.constScanLine(std::min(row, _picture.height() - 1)));
    };
    mix(line(above), line(above + 1), share, _between.data(), _picture.width()); // nothing counts beyond its last pixel
    spread(_between.data(), _columns.data(), _shares.data(), _row.data(), int(_row.size()));
    return _row.data();
}
