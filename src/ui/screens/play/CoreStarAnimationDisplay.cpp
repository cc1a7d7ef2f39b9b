#include "ui/screens/play/CoreStarAnimationDisplay.h"

#include "clips/Clips.h"
#include "platform/data/Random.h"
#include "util/UIUtils.h"

namespace {

// A sparkle of 30 x 30 units has room to fall.
constexpr QSize PICTURE(60, 120);
constexpr double LEFT_OF_SPARKLE = 15;
constexpr double MILLISECONDS_A_FRAME = 40;

} // namespace

CoreStarAnimationDisplay::CoreStarAnimationDisplay(Node &area)
    : _area(area) {
    splitSparkle();
}

void CoreStarAnimationDisplay::splitSparkle() {
    const double scale = UIUtils::scaleRatio();
    const QTransform place = QTransform::fromScale(scale, scale).translate(LEFT_OF_SPARKLE, 0);
    const auto falling = Clips::make("SparkleFalling");
    Clip &twinkling = dynamic_cast<Clip &>(*falling->children().front());
    twinkling.alpha = 0.9; // in the pictures, which are quicker to draw when they need not fade themselves
    for (int frame = 1; frame <= falling->totalFrames(); ++frame) {
        falling->gotoAndStop(frame);
        twinkling.gotoAndStop(frame);
        _splittedSparkle.push_back(falling->picture(place, PICTURE * scale));
    }
}

void CoreStarAnimationDisplay::scatter(QPointF place, int count) {
    const auto aside = [] { return std::floor(Random::next() * 35); };
    for (int i = 0; i < count; ++i) {
        Sparkle sparkle{_area.addNew<Bitmap>()};
        sparkle.view->setPicture(_splittedSparkle.front(), PICTURE);
        sparkle.view->x = place.x() + (i == 0 ? -aside() : aside());
        sparkle.view->y = place.y() + aside();
        _sparkles.push_back(std::move(sparkle));
    }
    if (!std::exchange(_isFalling, true))
        _falling.every(MILLISECONDS_A_FRAME, [this] { updateStars(); });
}

void CoreStarAnimationDisplay::updateStars() {
    std::erase_if(_sparkles, [this](Sparkle &sparkle) {
        if (++sparkle.animationFrame < _splittedSparkle.size()) {
            sparkle.view->setPicture(_splittedSparkle[sparkle.animationFrame], PICTURE);
            return false;
        }
        sparkle.view->removeFromParent();
        return true;
    });
    if (_sparkles.empty())
        clear();
}

void CoreStarAnimationDisplay::clear() {
    _falling.renew();
    _isFalling = false;
    for (const Sparkle &sparkle : std::exchange(_sparkles, {}))
        sparkle.view->removeFromParent();
}
