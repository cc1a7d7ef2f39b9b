#include "ui/scroll/ScrollAxis.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double SCROLLING_MIN_AMPLITUDE = 2; // units a step
constexpr double SCROLLING_MIN_SPEED = 0.2, SCROLLING_MAX_SPEED = 4;
constexpr double FREE_SCROLLING_FRICTION_COEF = 0.002;
constexpr double BOUNCING_FRICTION_COEF = 3, BOUNCING_SPRING_RATE = 0.03;
constexpr double BOUNCING_FINGER_SLOW_DOWN_COEF = 0.5;
// The spring pulls to a place inside the content, so that the window comes back to the end with some speed left.
constexpr double ANCHOR_DEPTH = 10;

} // namespace

void ScrollAxis::jumpTo(double place) {
    position = place;
    lastStep = 0;
}

void ScrollAxis::stop() {
    speed = lastStep = 0;
}

void ScrollAxis::drag(double distance, double time) {
    if (!isWithin())
        distance *= BOUNCING_FINGER_SLOW_DOWN_COEF;
    const double place = position + distance;
    const bool trembles = std::abs(distance) < SCROLLING_MIN_AMPLITUDE && place != first && place != last;
    move(trembles ? position : place, SCROLLING_MAX_SPEED, time);
}

void ScrollAxis::coast(double time) {
    if (isWithin()) {
        const double step = lastStep / (1 + FREE_SCROLLING_FRICTION_COEF * time);
        return move(std::abs(step) < SCROLLING_MIN_AMPLITUDE ? position : position + step, SCROLLING_MAX_SPEED, time);
    }
    // One backward-difference step of a damped spring.
    const double end = isBefore() ? first : last, anchor = isBefore() ? first + ANCHOR_DEPTH : last - ANCHOR_DEPTH;
    const double pull = BOUNCING_SPRING_RATE * time * time;
    const double step = (lastStep + pull * (anchor - position)) / (1 + BOUNCING_FRICTION_COEF * time + pull);
    const bool comesBack = (position < end) != (position + step < end);
    move(comesBack ? end : position + step, SCROLLING_MAX_SPEED, time);
    if (position == end)
        stop();
}

bool ScrollAxis::approach(double target, double topSpeed, double time) {
    const double place = isWithin() ? std::clamp(target, first, last) : target;
    move(place, std::max(topSpeed, SCROLLING_MIN_SPEED), time);
    if (position != place)
        return false;
    stop();
    return true;
}

void ScrollAxis::move(double place, double topSpeed, double time) {
    const double from = position, farthest = topSpeed * time;
    position = std::clamp(place, from - farthest, from + farthest);
    lastStep = position - from;
    speed = (lastStep / time + speed) / 2;
    if (std::abs(speed) < SCROLLING_MIN_SPEED)
        speed = 0;
}
