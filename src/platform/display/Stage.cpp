#include "platform/display/Stage.h"

#include "platform/display/Changes.h"
#include "platform/display/keepMemoryAtHand.h"
#include "platform/display/Painter.h"
#include "platform/World.h"

namespace {

constexpr QColor GROUND(0x33, 0x33, 0x33);
constexpr int ALBUM = 20'000'000; // pixels, of four bytes each

} // namespace

Stage::Stage(QSize size)
    : root(std::make_shared<Node>())
    , _size(size)
    , _album(ALBUM) {
    keepMemoryAtHand();
    _frame = QImage(size, QImage::Format_RGB32);
    root->setOnStage(true);
}

Stage::~Stage() {
    if (_catchingUp)
        _catchingUp->remove();
}

void Stage::setFrameSize(QSize pixels) {
    if (pixels == _frame.size())
        return;
    _frame = QImage(pixels, QImage::Format_RGB32);
    _shown.clear();
    _arrivals = {};
    _isBlank = true;
}

std::vector<QRect> Stage::draw(Pace pace) {
    const double scaleX = double(_frame.width()) / _size.width(), scaleY = double(_frame.height()) / _size.height();
    DrawList list = drawList(*root, QTransform::fromScale(scaleX, scaleY), _frame.rect());
    std::vector<QRect> changed = changes(list, _shown);
    _shown = std::move(list);
    if (std::exchange(_isBlank, false))
        changed = {_frame.rect()};
    else if (pace == Pace::InSteps)
        changed = _arrivals.choose(_shown, changed, _frame.size(), _album);
    else if (!_arrivals.areOver())
        changed = _arrivals.finish(_shown, changed);
    if (!changed.empty()) {
        Painter painter(_frame, Painter::Pictures::Keep, &_album);
        for (const QRect &part : changed)
            painter.paint(_shown, part, GROUND);
    }
    if (_arrivals.areOver() && _catchingUp)
        std::exchange(_catchingUp, nullptr)->remove();
    else if (!_arrivals.areOver() && !_catchingUp) // the next frame comes as soon as the display can show it
        _catchingUp = World::current().frames.onGlide([](double) {});

    for (const QRect &part : changed)
        _untold += part;
    if (!_arrivals.areOver())
        return {};
    const QRegion whole = std::exchange(_untold, {});
    return {whole.begin(), whole.end()};
}
