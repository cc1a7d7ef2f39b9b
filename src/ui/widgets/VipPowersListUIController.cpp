/*
 * Works out where the visible lines of a column go, centred in the room that all of them had, and
 * then fades them in from below with a delay between them. The frame handler removes itself at the
 * end.
 */
#include "ui/widgets/VipPowersListUIController.h"

void VipPowersListUIController::setupTextsAnimation(Context &scope, const std::vector<NodePtr> &lines) const {
    if (lines.size() < 2)
        return;
    const double top = lines.front()->y, bottom = lines.back()->y + lines.back()->height();
    const double gap = lines[1]->y - top - lines.front()->height();
    std::vector<NodePtr> shown;
    // Starts one gap below zero, because n lines have only n - 1 gaps between them.
    double height = -gap;
    for (const NodePtr &line : lines)
        if (line->visible) {
            shown.push_back(line);
            height += line->height() + gap;
        }
    std::vector<double> places;
    for (double y = top + (bottom - top - height) / 2; const NodePtr &line : shown) {
        places.push_back(y);
        y += line->height() + gap;
        line->alpha = 0;
    }
    constexpr int FRAMES_BEFORE = 5;
    // The handler needs its own slot to remove it, but the slot exists only after the handler is
    // made; this shared holder is filled afterwards.
    const auto slot = std::make_shared<SlotPtr>();
    *slot = scope.frame([=, *this, frame = -FRAMES_BEFORE]() mutable {
        ++frame;
        for (size_t i = 0; i < shown.size(); ++i) {
            // With the default values the second line starts after frame 3 and is done at frame 8.
            const double progress = std::clamp((frame - int(i) * _between) / double(_fadeIn), 0., 1.);
            shown[i]->alpha = progress;
            shown[i]->y = places[i] + _rise * (1 - progress);
        }
        if (frame >= _fadeIn + _between * int(shown.size()))
            std::exchange(*slot, nullptr)->remove();
    });
}
