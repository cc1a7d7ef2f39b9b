/*
 * Repaints the ground behind the questions in eight strips, one a frame from the top down.
 * change() drives the run through its context, and strip() makes each strip once and afterwards
 * finds it by its name, so a later colour only tints it anew.
 */
#include "ui/screens/play/QuestionGround.h"

#include "clips/Clips.h"
#include "util/UIUtils.h"

namespace {

constexpr int STRIPS = 8;

} // namespace

void QuestionGround::change(const Tint &tint) {
    if (tint == _tint)
        return;
    _tint = tint;
    // Ends a run still under way; the new colour starts again from the top.
    _context.renew();
    _context.frame([this, frame = 0]() mutable {
        if (++frame == 1) // has enough to paint
            return;
        // Frame 2 tints strip 0, and frame 9 strip 7, the last.
        strip(frame - 2).tint = _tint;
        if (frame == STRIPS + 1)
            _context.renew();
    });
}

// From the top. They lie above the ground as it was drawn.
Node &QuestionGround::strip(int index) {
    const QByteArray name = "strip" + QByteArray::number(index);
    if (Node *const known = _ground.child(name))
        return *known;
    const double width = UIUtils::stageWidth() / UIUtils::scaleRatio(),
                 height = UIUtils::stageHeight() / UIUtils::scaleRatio();
    const auto strip = Clips::make("HallGround");
    strip->name = name;
    strip->window = QRectF(-width / 2, (double(index) / STRIPS - 0.5) * height, width, height / STRIPS);
    strip->x = strip->window->x();
    strip->y = strip->window->y();
    _ground.add(strip);
    return *strip;
}
