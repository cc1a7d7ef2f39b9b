#include "ui/scroll/ScrollAxis.h"

#include <algorithm>
#include <cmath>

namespace {

// The feel was found with steps of about this many milliseconds.
constexpr double USUAL_STEP = 40;
constexpr double SCROLLING_MIN_AMPLITUDE = 2 / USUAL_STEP; // below this speed it rests
constexpr double SCROLLING_MIN_SPEED = 0.2, SCROLLING_MAX_SPEED = 4;
constexpr double FREE_SCROLLING_FRICTION_COEF = 0.002;
constexpr double BOUNCING_FRICTION_COEF = 3, BOUNCING_SPRING_RATE = 0.03;
constexpr double BOUNCING_FINGER_SLOW_DOWN_COEF = 0.5;
// The spring pulls to a place inside the content, so that the window comes back to the end with some speed left.
constexpr double ANCHOR_DEPTH = 10;

} // namespace

void ScrollAxis::jumpTo(double place) {
    position = place;
    stop();
}

void ScrollAxis::drag(double distance, double time) {
    if (!isWithin())
        distance *= BOUNCING_FINGER_SLOW_DOWN_COEF;
    const double place = position + distance;
    const bool trembles = std::abs(distance) < SCROLLING_MIN_AMPLITUDE * time && place != first && place != last;
    const double now = move(trembles ? position : place, SCROLLING_MAX_SPEED, time);
    // In a short time the device may have told of the finger twice, or not at all.
    setPace(std::lerp(pace, now, std::min(time / USUAL_STEP, 1.)));
}

void ScrollAxis::coast(double time) {
    if (isWithin()) {
        const double next = pace / (1 + FREE_SCROLLING_FRICTION_COEF * time);
        const bool rests = std::abs(next) < SCROLLING_MIN_AMPLITUDE;
        return setPace(move(rests ? position : position + next * time, SCROLLING_MAX_SPEED, time));
    }
    // One backward-difference step of a damped spring.
    const double end = isBefore() ? first : last, anchor = isBefore() ? first + ANCHOR_DEPTH : last - ANCHOR_DEPTH;
    const double pull = BOUNCING_SPRING_RATE * time;
    const double next = (pace + pull * (anchor - position)) / (1 + (BOUNCING_FRICTION_COEF + pull) * time);
    const double place = position + next * time;
    const bool comesBack = (position < end) != (place < end);
    setPace(move(comesBack ? end : place, SCROLLING_MAX_SPEED, time));
    if (position == end)
        stop();
}

bool ScrollAxis::approach(double target, double topSpeed, double time) {
    const double place = isWithin() ? std::clamp(target, first, last) : target;
    setPace(move(place, std::max(topSpeed, SCROLLING_MIN_SPEED), time));
    if (position != place)
        return false;
    stop();
    return true;
}

double ScrollAxis::move(double place, double topSpeed, double time) {
    const double from = position, farthest = topSpeed * time;
    position = std::clamp(place, from - farthest, from + farthest);
    return (position - from) / time;
}

void ScrollAxis::setPace(double unitsAMillisecond) {
    pace = unitsAMillisecond;
    speed = std::abs(pace) < SCROLLING_MIN_SPEED ? 0 : pace;
}
