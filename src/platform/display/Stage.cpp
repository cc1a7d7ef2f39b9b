/*
 * Keeps the picture of the node tree up to date by comparing each new draw list with the last one
 * and painting only the parts that differ.
 */
#include "platform/display/Stage.h"

#include "platform/display/Changes.h"
#include "platform/display/Painter.h"

namespace {

constexpr QColor GROUND(0x33, 0x33, 0x33);

} // namespace

Stage::Stage(QSize size)
    : root(std::make_shared<Node>())
    , _size(size)
    , _frame(size, QImage::Format_RGB32) {
    // The root has no parent that could tell it.
    root->setOnStage(true);
}

void Stage::setFrameSize(QSize pixels) {
    if (pixels == _frame.size())
        return;
    _frame = QImage(pixels, QImage::Format_RGB32);
    // The old list was made for another scale, and the new image has undefined pixels, so the next
    // draw() paints everything.
    _shown.clear();
    _isBlank = true;
}

std::vector<QRect> Stage::draw() {
    const double scaleX = double(_frame.width()) / _size.width(), scaleY = double(_frame.height()) / _size.height();
    DrawList list = drawList(*root, QTransform::fromScale(scaleX, scaleY), _frame.rect());
    std::vector<QRect> changed = changes(list, _shown);
    // Painted from the kept list, so the pictures made on the way are still there at the next
    // comparison.
    _shown = std::move(list);
    if (std::exchange(_isBlank, false))
        changed = {_frame.rect()};
    if (!changed.empty()) {
        Painter painter(_frame);
        for (const QRect &part : changed)
            painter.paint(_shown, part, GROUND);
    }
    return changed;
}
