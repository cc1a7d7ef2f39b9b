/*
 * Draws each frame of the falling sparkle into a picture once, then moves plain bitmaps through
 * those pictures. scatter() adds sparkles and starts a single timer, updateStars() takes each of
 * them a frame further and drops the finished ones, and clear() stops the timer when none are
 * left.
 */
#include "ui/screens/play/CoreStarAnimationDisplay.h"

#include "clips/Clips.h"
#include "platform/data/Random.h"
#include "util/UIUtils.h"

namespace {

constexpr QSize SPARKLE(30, 30);
constexpr double MILLISECONDS_A_FRAME = 40;

} // namespace

CoreStarAnimationDisplay::CoreStarAnimationDisplay(Node &area)
    : _area(area) {
    splitSparkle();
}

void CoreStarAnimationDisplay::splitSparkle() {
    const double scale = UIUtils::scaleRatio();
    const auto falling = Clips::make("SparkleFalling");
    Clip &twinkling = dynamic_cast<Clip &>(*falling->children().front());
    twinkling.alpha = 0.9; // in the pictures, which are quicker to draw when they need not fade themselves
    for (int frame = 1; frame <= falling->totalFrames(); ++frame) {
        falling->gotoAndStop(frame);
        twinkling.gotoAndStop(frame);
        // The fall is taken out of the picture and kept beside it as a number, so a small picture
        // is enough however far the sparkle drops. The scale gives it the pixels of the screen: at
        // scale 2 it is 60 by 60.
        const QTransform place = QTransform::fromScale(scale, scale).translate(0, -twinkling.y);
        _splittedSparkle.push_back({falling->picture(place, SPARKLE * scale), twinkling.y});
    }
}

// If every draw gave 0.5, aside() would be 17: the first sparkle lands 2 left of the place, the
// others 32 right of it, and all 17 below it.
void CoreStarAnimationDisplay::scatter(QPointF place, int count) {
    constexpr double RIGHT_OF_STAR = 15;
    const auto aside = [] { return std::floor(Random::next() * 35); };
    for (int i = 0; i < count; ++i) {
        Sparkle sparkle{_area.addNew<Bitmap>()};
        sparkle.view->setPicture(_splittedSparkle.front().picture, SPARKLE);
        sparkle.view->x = place.x() + RIGHT_OF_STAR + (i == 0 ? -aside() : aside());
        sparkle.view->y = place.y() + aside();
        _sparkles.push_back(std::move(sparkle));
    }
    // One timer serves all trails; a second would make the sparkles fall twice as fast.
    if (!std::exchange(_isFalling, true))
        _falling.every(MILLISECONDS_A_FRAME, [this] { updateStars(); });
}

void CoreStarAnimationDisplay::updateStars() {
    std::erase_if(_sparkles, [this](Sparkle &sparkle) {
        if (++sparkle.animationFrame < _splittedSparkle.size()) {
            const auto &[picture, fallen] = _splittedSparkle[sparkle.animationFrame];
            sparkle.view->setPicture(picture, SPARKLE);
            // Only the difference is added, which keeps the random start: from 4 fallen to 7 moves
            // it by 3.
            sparkle.view->y += fallen - _splittedSparkle[sparkle.animationFrame - 1].fallen;
            return false;
        }
        sparkle.view->removeFromParent();
        return true;
    });
    if (_sparkles.empty())
        clear();
}

void CoreStarAnimationDisplay::clear() {
    // Also ends a trail halfway; the next scatter() starts the timer afresh.
    _falling.renew();
    _isFalling = false;
    for (const Sparkle &sparkle : std::exchange(_sparkles, {}))
        sparkle.view->removeFromParent();
}
