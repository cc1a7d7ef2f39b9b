#include "platform/display/KeptPicture.h"

#include "platform/display/fill/manyAtOnce.h"

#include <numeric>
#include <vector>

namespace {

// What lies between two pixels has soft edges, which should not spoil the blocks beside them. Around it is a line of
// pixels with nothing in it.
std::vector<int> bordersOf(int length) {
    constexpr int BLOCK = 32, EDGE = 2;
    if (length <= 2 * BLOCK)
        return {0, length};
    std::vector<int> borders{0, 1};
    for (int border = EDGE; border < length - EDGE; border += BLOCK)
        borders.push_back(border);
    for (const int last : {EDGE, 1, 0})
        borders.push_back(length - last);
    return borders;
}

// Which bits are set in all pixels of a column, and which in any.
MANY_AT_ONCE void gather(const QRgb *line, int width, QRgb *all, QRgb *any) {
    for (int x = 0; x < width; ++x) {
        all[x] &= line[x];
        any[x] |= line[x];
    }
}

} // namespace

KeptPicture::KeptPicture(QImage picture)
    : image(std::move(picture)) {
    constexpr int NEARLY_ALL = 254; // of 255. Where two parts meet, nobody sees how little of the ground is left
    const std::vector<int> columns = bordersOf(image.width()), rows = bordersOf(image.height());
    std::vector<QRgb> all(size_t(image.width())), any(all.size());
    for (size_t row = 0; row + 1 < rows.size(); ++row) {
        std::ranges::fill(all, ~QRgb());
        std::ranges::fill(any, QRgb());
        for (int y = rows[row]; y < rows[row + 1]; ++y)
            gather(reinterpret_cast<const QRgb *>(image.constScanLine(y)), image.width(), all.data(), any.data());
        for (size_t i = 0; i + 1 < columns.size(); ++i) {
            const QRect block(QPoint(columns[i], rows[row]), QPoint(columns[i + 1] - 1, rows[row + 1] - 1));
            if (std::any_of(&any[size_t(block.left())], &any[size_t(block.right())] + 1, std::identity()))
                seen += block;
            if (qAlpha(std::accumulate(&all[size_t(block.left())], &all[size_t(block.right())] + 1, ~QRgb(),
                                       std::bit_and())) >= NEARLY_ALL)
                solid += block;
        }
    }
}
