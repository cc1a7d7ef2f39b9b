/*
 * Flies stars into the meter and fills it. A frame callback first enlarges the meter, then
 * takeOff() lines the stars up, and from there moveFlyingStars() moves each along its way and
 * hands it to land() once it has arrived. _frame counts the growth first and the flight
 * afterwards. The destructor may come at any of these stages and gives the meter its size back.
 */
#include "ui/screens/play/StarFlight.h"

#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "logic/sounds/SoundManager.h"
#include "platform/data/Random.h"

namespace {

constexpr double ENLARGE_MASTERY_SCALE = 3;
constexpr int ENLARGE_FRAMES = 9;
constexpr int FLIGHT_FRAMES = 10, FRAMES_BETWEEN_STARS = 6;
constexpr double STAR_SIZE = 60, SIZE_ON_ARRIVAL = 25, GAP = 45;

} // namespace

StarFlight::StarFlight(Node &area, CoreStarAnimationDisplay &trail, MasteryMeter &meter, int stars, MasteryItem mastery)
    : _area(area)
    , _trail(trail)
    , _meter(meter)
    , _meterScale(meter.scaleX)
    , _stars(stars)
    , _mastery(mastery) {
    _context.frame([this] { enlargeUserMastery(); });
}

StarFlight::~StarFlight() {
    _meter.scaleX = _meter.scaleY = _meterScale;
    // Null until takeOff(), which also sets the light and the scale used here.
    if (_target) {
        _light->removeFromParent();
        _target->scaleX = _target->scaleY = _targetStarScale;
    }
    for (const auto &star : _flying)
        star->removeFromParent();
    _trail.clear();
}

void StarFlight::enlargeUserMastery() {
    if (_frame++ < ENLARGE_FRAMES) {
        // _frame is already raised here, so the factor runs from 1 + 2 * 1 / 9, about 1.22, to 3
        // on the ninth frame.
        _meter.scaleX = _meter.scaleY = _meterScale * (1 + (ENLARGE_MASTERY_SCALE - 1) * _frame / ENLARGE_FRAMES);
        return;
    }
    _context.renew();
    _frame = 0;
    // Neither signal comes in this case.
    if (!_meter.currentStar()) // nothing is left to fill
        return;
    takeOff();
    _context.frame([this] { moveFlyingStars(); });
}

// A glow would have to be computed again for each size of the star.
void StarFlight::light(Node &star) {
    _light = Clips::make("StarLight");
    _light->x = star.x;
    _light->y = star.y;
    _light->scaleX = _light->scaleY = star.scaleX;
    const auto &stars = _meter.children();
    _meter.add(_light, int(std::ranges::find(stars, &star, &NodePtr::get) - stars.begin()));
}

// From a row in the middle of the stage.
void StarFlight::takeOff() {
    _target = _meter.currentStar();
    light(*_target);
    _targetStarScale = _target->scaleX;
    // Taken only now that the meter has its full size; the growth would have moved an earlier
    // point.
    _targetPoint = _target->mapTo(&_area, {0, 0});
    // Three stars give 105 * 3 - 45 = 270 and start at -135, -30 and 75.
    const double width = (STAR_SIZE + GAP) * _stars - GAP;
    for (int i = 0; i < _stars; ++i) {
        const auto &star = _flying.emplace_back(Clips::make("FlyingStar"));
        _starts.emplace_back(-width / 2 + i * (STAR_SIZE + GAP), 0);
        star->x = _starts.back().x();
        star->y = _starts.back().y();
        star->blend = Node::Blend::Add;
        star->keptAsPicture = true;
        _area.add(star);
    }
}

void StarFlight::moveFlyingStars() {
    ++_frame;
    const int sparkles = Random::next() < 0.5 ? 1 : 2;
    for (int i = 0; i < _stars; ++i) {
        // Star 1 sets out on frame 7, reaches the meter on 16 and lands from 17 on.
        const int frame = _frame - i * FRAMES_BETWEEN_STARS;
        if (frame > FLIGHT_FRAMES) {
            land(i, frame - FLIGHT_FRAMES);
            if (_mastery.completion >= 100) {
                // A listener may destroy this flight, so the loop ends with the dispatch. Stars
                // still on their way are left to the destructor.
                _context.close();
                return filled.dispatch();
            }
        } else if (frame > 0) {
            Node &star = *_flying[size_t(i)];
            _trail.scatter({star.x, star.y}, sparkles);
            const double way = double(frame) / FLIGHT_FRAMES;
            const QPointF place = _starts[size_t(i)] * (1 - way) + _targetPoint * way;
            star.x = place.x();
            star.y = place.y();
            star.scaleX = star.scaleY = 1 + (SIZE_ON_ARRIVAL / STAR_SIZE - 1) * way;
        }
    }
}

// The star of the meter gives way under the impact, and springs back.
void StarFlight::land(int star, int frames) {
    constexpr SoundBundler::Sound SOUNDS[]{SoundBundler::SoundStar1, SoundBundler::SoundStar2,
                                           SoundBundler::SoundStar3};
    // One entry for each of the first four frames after arrival; the star has its size back before
    // the next one lands.
    constexpr double PULSE[]{0.9, 0.9, 0.95, 1};
    if (frames <= int(std::size(PULSE)))
        _target->scaleX = _target->scaleY = _targetStarScale * PULSE[frames - 1];
    if (frames == 2) {
        _flying[size_t(star)]->visible = false;
        // There is one sound for each star, so _stars must not exceed three.
        SoundManager::play(SOUNDS[star]);
        if (star == 0)
            firstArrived.dispatch();
    }
    if (frames == 5) {
        _mastery.doIncrement();
        _meter.increaseCompletion(_mastery.completion);
    }
}
