#include "platform/display/KeptPicture.h"

#include <algorithm>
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

template <class Test> bool isEverywhere(const QImage &picture, const QRect &block, Test test) {
    for (int y = block.top(); y <= block.bottom(); ++y) {
        const auto *const line = reinterpret_cast<const QRgb *>(picture.constScanLine(y));
        if (!std::all_of(line + block.left(), line + block.right() + 1, test))
            return false;
    }
    return true;
}

} // namespace

KeptPicture::KeptPicture(QImage picture)
    : image(std::move(picture)) {
    constexpr int NEARLY_ALL = 254; // of 255. Where two parts meet, nobody sees how little of the ground is left
    const std::vector<int> columns = bordersOf(image.width()), rows = bordersOf(image.height());
    for (size_t row = 1; row < rows.size(); ++row)
        for (size_t column = 1; column < columns.size(); ++column) {
            const QRect block(QPoint(columns[column - 1], rows[row - 1]), QPoint(columns[column] - 1, rows[row] - 1));
            if (!isEverywhere(image, block, [](QRgb pixel) { return pixel == 0; }))
                seen += block;
            if (isEverywhere(image, block, [](QRgb pixel) { return qAlpha(pixel) >= NEARLY_ALL; }))
                solid += block;
        }
}
