#include "platform/display/Stage.h"

#include "platform/display/Changes.h"
#include "platform/display/Painter.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {

constexpr QColor GROUND(0x33, 0x33, 0x33);
constexpr int ALBUM = 20'000'000; // pixels, of four bytes each

// Otherwise each larger picture gets its memory anew from the system, page by page, which takes longer than to paint
// it.
void keepFreedMemory() {
#ifdef __GLIBC__
    constexpr int LARGEST = 32 << 20, MOST = 64 << 20;
    mallopt(M_MMAP_THRESHOLD, LARGEST);
    mallopt(M_TRIM_THRESHOLD, MOST);
#endif
}

} // namespace

Stage::Stage(QSize size)
    : root(std::make_shared<Node>())
    , _size(size)
    , _frame(size, QImage::Format_RGB32)
    , _album(ALBUM) {
    keepFreedMemory();
    root->setOnStage(true);
}

void Stage::setFrameSize(QSize pixels) {
    if (pixels == _frame.size())
        return;
    _frame = QImage(pixels, QImage::Format_RGB32);
    _shown.clear();
    _isBlank = true;
}

std::vector<QRect> Stage::draw() {
    const double scaleX = double(_frame.width()) / _size.width(), scaleY = double(_frame.height()) / _size.height();
    DrawList list = drawList(*root, QTransform::fromScale(scaleX, scaleY), _frame.rect());
    std::vector<QRect> changed = changes(list, _shown);
    _shown = std::move(list);
    if (std::exchange(_isBlank, false))
        changed = {_frame.rect()};
    if (!changed.empty()) {
        Painter painter(_frame, Painter::Pictures::Keep, &_album);
        for (const QRect &part : changed)
            painter.paint(_shown, part, GROUND);
    }
    return changed;
}
